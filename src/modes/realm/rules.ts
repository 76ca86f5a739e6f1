/** Number of points in each stage. They are numbered through all stages. */
export const POINTS = 60;
