/*
 * Names three staging phases; Memory, listed first, is also the default value.
 */
namespace Clv;

public enum ZadazersKitchenStagingState { Memory, Overview, Waiting }
