/** Up to this level, the number of a badge's picture is the level. */
const LAST_OLD_LEVEL = 15;
/** Offset of the pictures for higher levels, which were drawn later. */
const LATER_OFFSET = 14;

export const vipBadge = (level: number): string =>
  `213_json.213_${level > LAST_OLD_LEVEL ? level + LATER_OFFSET : level}`;
