/** Up to this level badges have the numbers of their levels. */
const LAST_OLD_LEVEL = 15;
/** What is added for higher levels, whose badges were drawn later. */
const LATER_OFFSET = 14;

/** Picture of a VIP level. */
export const vipBadge = (level: number): string =>
  `213_json.213_${level > LAST_OLD_LEVEL ? level + LATER_OFFSET : level}`;
