import { NORMAL, PREMIUM, TAVERN } from './rules';

// Pictures by kind of recruitment: the place, and what a draw there takes.

export const grounds: Record<number, string> = {
  [NORMAL]: '218_bg4_jpg',
  [TAVERN]: '218_bg1_jpg',
  [PREMIUM]: '218_bg3_jpg',
};
export const tokenIcons: Record<number, string> = { [NORMAL]: 'zhaomuling_png', [PREMIUM]: 'vip_zhaomuling_png' };

/** What the buttons of the ways take above the window's bottom bar. */
export const WAYS_HEIGHT = 96;
