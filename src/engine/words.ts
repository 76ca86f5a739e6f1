/** Texts by their ids, for skins that name one. Who keeps the texts puts them here at the start. */
export const words: { of: (id: number) => string } = { of: String };
