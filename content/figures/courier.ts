/** The figure who carries the invitations: she runs along the bar of the first load, and leads through the lessons. */
export const COURIER = 'hero1030';
