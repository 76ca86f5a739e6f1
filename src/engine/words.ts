/** Texts by their ids, for skins that name one. They are put here at the start, as the engine knows no tables. */
export const words: { of: (id: number) => string } = { of: String };
