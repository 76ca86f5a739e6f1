/** What happens in a country: a fight, a question, something that lies there, a trade that one may refuse. */
export const [FIGHT, QUESTION, FOUND, OFFER] = [1, 2, 3, 4];
