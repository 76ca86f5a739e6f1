import { EffectUtil } from '../../core/anim/EffectUtil';
import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import type { Component } from '../../engine/component';
import { Image } from '../../engine/image';
import { Hits } from '../records';
import { BuffDefinition } from '../tables';
import type { HurtVo, MarkVo } from '../WarReportVo';

type Mark = (Image | FrameMovieClip) & { vo?: MarkVo; left?: number };

/** Seconds that marks lose at each tick. */
const SECONDS_PER_TICK = 0.2;
/** Place of the first picture among the bars, and the step to the next one. */
const FIRST_MARK = { x: -56, y: -36 };
const ICON_DISTANCE = 22;
/** Kinds of marks that a hit removes. */
const dispelled: Partial<Record<HurtVo['type'], number>> = { [Hits.dispelled]: 2, [Hits.cleansed]: 1 };

/**
 * The marks that skills have put on a fighter, each for its time. They are pictures above the bars, or animations
 * around the figure.
 */
export class Marks {
  private list: Mark[] = [];

  constructor(
    private figure: Component,
    private bars: Component,
  ) {}

  add(vo: MarkVo, facesLeft: boolean): void {
    const { buffId, round, pic, picType } = vo;
    const known = this.list.find((mark) => mark.vo!.buffId === buffId);
    if (known) {
      known.vo = vo;
      known.left = round;
      return;
    }
    const mark: Mark = picType === 1 ? new Image() : EffectUtil.getEft(FrameMovieClip, pic);
    if (mark instanceof Image) mark.source = `${pic}_png`;
    else mark.gotoAndPlay(1, -1);
    mark.vo = vo;
    mark.left = round;
    mark.scaleX = facesLeft ? -1 : 1;
    (mark instanceof Image ? this.bars : this.figure).addChild(mark);
    this.list.push(mark);
    this.place();
  }

  face(right: boolean): void {
    for (const mark of this.list) mark.scaleX = right ? 1 : -1;
  }

  /** Takes the time of one tick from each mark. */
  age(): void {
    for (const mark of this.list) mark.left! -= SECONDS_PER_TICK;
    this.drop(({ left }) => left! <= 0);
  }

  clear(): void {
    this.drop(() => true);
  }

  dispel({ type }: HurtVo): void {
    const kind = dispelled[type];
    if (kind) this.drop(({ vo }) => BuffDefinition.instance.find(vo!.buffId)?.type === kind);
  }

  private drop(isGone: (mark: Mark) => boolean): void {
    const gone = this.list.filter(isGone);
    if (!gone.length) return;
    this.list = this.list.filter((mark) => !gone.includes(mark));
    for (const mark of gone) {
      if (mark instanceof Image) mark.destroy();
      else EffectUtil.recoverRes(mark);
    }
    this.place();
  }

  private place(): void {
    const icons = this.list.filter((mark) => mark instanceof Image);
    for (const [k, icon] of icons.entries()) icon.position.set(FIRST_MARK.x + ICON_DISTANCE * k, FIRST_MARK.y);
  }
}
