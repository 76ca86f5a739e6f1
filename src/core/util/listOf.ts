/** A list as the server tells it, as a copy. One that is empty it may leave out. */
export const listOf = <T = any>(answer: readonly T[] | undefined): T[] => (Array.isArray(answer) ? [...answer] : []);
