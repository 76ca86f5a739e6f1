/** The courier who brings the invitations. She runs along the first loading bar and speaks in the tutorial. */
export const COURIER = 'hero1030';
