/** Boats and mines come in so many grades on each of their levels, numbered through. */
export const GRADES = 4;
