/** How many heroes a player brings to the peak battles. */
export const POOL = 10;
