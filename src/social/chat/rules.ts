/** The most characters in a message. */
export const LONGEST = 30;

/** Kinds of messages to everybody: a written text, or the number of a phrase or an emoji. */
export const Lines = { text: 0, phrase: 1, emoji: 2 } as const;
/** Kinds of private messages. With `help`, a friend calls for help in the secret realm. */
export const PrivateLines = { text: 0, emoji: 1, help: 3 } as const;
export const [PHRASE_COUNT, EMOJI_COUNT] = [7, 15];

/** Where news are shown: in the system channel, across the screen, or in both places. */
export const NewsPlaces = { chat: 1, screen: 2, both: 3 } as const;
