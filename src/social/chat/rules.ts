/** Characters of the longest line that can be said. */
export const LONGEST = 30;

/** What a line for everybody is: words of one's own, or the number of a phrase or of an emoji. */
export const Lines = { text: 0, phrase: 1, emoji: 2 } as const;
/** What a line for one player is. A friend may call for help from the realm. */
export const PrivateLines = { text: 0, emoji: 1, help: 3 } as const;
/** How many phrases and emojis there are. */
export const [PHRASE_COUNT, EMOJI_COUNT] = [7, 15];

/** Where news are shown: among the chat's system lines, running across the screen, or both. */
export const NewsPlaces = { chat: 1, screen: 2, both: 3 } as const;
