/** Copies a list from the server. The server may leave out an empty list. */
export const listOf = <T = any>(answer: readonly T[] | undefined): T[] => (Array.isArray(answer) ? [...answer] : []);
