/** Number of grades on each level of boats and mines. Their types go on counting: level 2 begins with type 5. */
export const GRADES = 4;
