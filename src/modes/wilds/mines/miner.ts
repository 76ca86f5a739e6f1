import type { MovieClip } from '../../../core/anim/MovieClip';
import { UIUtil } from '../../../core/util/UIUtil';
import type { Component } from '../../../engine/component';
import { gradeOf } from '../../../widgets/modes/grades';

interface Stand {
  /** Of the feet. */
  x: number;
  y: number;
  scale?: number;
  looksRight?: boolean;
  digs?: boolean;
}
/** Who digs a mine of that grade. */
export function showMiner(
  parent: Component,
  type: number,
  { scale = 1, looksRight = true, digs = false, ...place }: Stand,
): MovieClip | undefined {
  const animation = digs ? 'gongji' : 'daiji';
  const miner = UIUtil.showMc(parent, type ? `kuanggong${gradeOf(type)}` : '', { ...place, name: 'miner', animation });
  miner?.scale.set(looksRight ? scale : -scale, scale);
  return miner;
}
