import { NORMAL, PREMIUM, TAVERN } from './rules';

// Pictures for each kind of recruitment: the ground, and the token that pays for a draw.

export const grounds: Record<number, string> = {
  [NORMAL]: '218_bg4_jpg',
  [TAVERN]: '218_bg1_jpg',
  [PREMIUM]: '218_bg3_jpg',
};
export const tokenIcons: Record<number, string> = { [NORMAL]: 'zhaomuling_png', [PREMIUM]: 'vip_zhaomuling_png' };

/** Height of the buttons for the kinds of recruitment, above the bottom bar. */
export const WAYS_HEIGHT = 96;
