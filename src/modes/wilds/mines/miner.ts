import type { MovieClip } from '../../../core/anim/MovieClip';
import { getLanguage } from '../../../core/text/LanguageManager';
import { UIUtil } from '../../../core/util/UIUtil';
import type { Component } from '../../../engine/component';
import { gradeOf } from '../../../widgets/modes/grades';

interface Stand {
  /** Place of the feet. */
  x: number;
  y: number;
  scale?: number;
  looksRight?: boolean;
  digs?: boolean;
  /** Number of another player's place. It decides the figure's face and when it strikes. */
  place?: number;
}
/** Shows a miner whose tools match the grade of the mine. */
export function showMiner(
  parent: Component,
  type: number,
  { scale = 1, looksRight = true, digs = false, place, ...feet }: Stand,
): MovieClip | undefined {
  const animation = digs ? 'gongji' : 'daiji';
  const before = parent.children.length;
  const clip = type ? `kuanggong${place === undefined ? gradeOf(type) : `_${place}`}` : '';
  const miner = UIUtil.showMc(parent, clip, { ...feet, name: 'miner', animation });
  if (place && parent.children.length > before) miner?.gotoAndPlay(animation, (place * 0.37) % 1, 0);
  miner?.scale.set(looksRight ? scale : -scale, scale);
  return miner;
}

/** The name of a mine's grade, without its depth. */
export const gradeName = (type: number): string => getLanguage(1002801 /* 青石矿… */ + gradeOf(type) - 1);
