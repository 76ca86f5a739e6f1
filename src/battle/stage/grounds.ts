/** One closed picture that has no second half: it never slides. */
export const HALL = 5;

/** The pictures of a battlefield, from the farthest. */
export const groundOf = (map = 1): string[] =>
  map === HALL ? ['map5_0_jpg'] : ['2', '1', '0'].map((layer) => `map${map}_${layer}_png`);
