/** A list as the server tells it, as a copy. One that is empty it may leave out. */
export const listOf = <T = any>(told: readonly T[] | undefined): T[] => (Array.isArray(told) ? [...told] : []);
