/** The badges of higher levels were drawn later, and have higher numbers. */
const [LAST, HIGHER] = [15, 14];

/** Picture of a VIP level. */
export const vipBadge = (level: number): string => `213_json.213_${level > LAST ? level + HIGHER : level}`;
