/** Returns a text by its id. The client sets this function at the start, as the engine doesn't know its tables. */
export const words: { of: (id: number) => string } = { of: String };
