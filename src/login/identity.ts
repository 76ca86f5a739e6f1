/** Provinces, by which identity numbers begin. */
const provinces =
  '11 12 13 14 15 21 22 23 31 32 33 34 35 36 37 41 42 43 44 45 46 50 51 52 53 54 61 62 63 64 65 71 81 82 91'.split(' ');

/**
 * Whether a text can be an identity number: 17 digits, of which the 11th to 14th are the month and day of birth, and a
 * last sign that may be an X.
 */
export function isIdentityNumber(id: string): boolean {
  if (id.length < 18 || !provinces.includes(id.slice(0, 2))) return false;
  const [month, day] = [id.slice(10, 12), id.slice(12, 14)].map(Number);
  return !(month > 12 || day > 31 || id.slice(0, 17).includes('X'));
}
