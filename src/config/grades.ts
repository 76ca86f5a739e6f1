/** How many grades boats and mines have on each of their levels. They are numbered through. */
export const GRADES = 4;
