import { getAttributesArray, getOneAttributes } from '../../config/formats/attributes';
import { MAIN } from '../../config/growth';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import type { MovieClip } from '../../core/anim/MovieClip';
import { getLanguage } from '../../core/text/LanguageManager';
import { share } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import type { Component } from '../../engine/component';
import { bundle, each } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { type StepLine, stepLine, type ValueBox, valueBox } from '../../widgets/heroes/growth';
import { auraOf, STEPS_OF_LAYER } from './rules';
import { HeroAwakenDefinition, HeroAwakenSoarDefinition, type HeroAwakenSoarVo } from './tables';

/** Height of the paper above the tabs. */
export const PAPER_HEIGHT = 286;

/** A tab of the window of awakening that is about a hero. */
export abstract class AwakenTab extends UIPanel {
  abstract showRole(hero: HeroVo): void;
}

/** The present step and the next one, and the four values that they give. */
export const gains = bundle(
  stepLine('lb', { x: 16, y: 14 }),
  each('att', 4, (k) => valueBox({ ...share(2, k % 2), y: 58 + 47 * (k >> 1), height: 43 })),
);

/** Shows the main values `now`, and what the next step adds. `more` is missing after the last step. */
export function showGains(
  boxes: readonly ValueBox[],
  now: Record<string, number>,
  more?: Record<string, number>,
): void {
  MAIN.forEach((key, k) => {
    boxes[k].caption.text = `${AttributeDefinition.instance.getName(key)}:`;
    if (more) boxes[k].showGain(now[key] ?? 0, `+${more[key] ?? 0}`);
    else boxes[k].show(now[key] ?? 0);
  });
}
/** The sum of all attributes in these texts, by their keys. */
export function valuesIn(...texts: string[]): Record<string, number> {
  const sums: Record<string, number> = {};
  for (const [key, value] of texts.flatMap((text) => getAttributesArray(text))) sums[key] = (sums[key] ?? 0) + value;
  return sums;
}

/**
 * Shows how often a hero has soared, what that gives, and what the next time adds. Returns the row of the next time.
 */
export function showSoaring(line: StepLine, boxes: readonly ValueBox[], hero: HeroVo): HeroAwakenSoarVo | undefined {
  const { quality, soarLv } = hero;
  const rows = HeroAwakenSoarDefinition.instance;
  const next = rows.find(quality, soarLv + 1);
  const levelOf = (level: number) => level + getLanguage(1004939 /* 重飞升 */);
  line.show(levelOf(soarLv), next && levelOf(soarLv + 1));
  const now = valuesIn(rows.find(quality, soarLv)?.effect ?? '');
  const then = next && valuesIn(next.effect);
  const more = then && Object.fromEntries(Object.entries(then).map(([key, value]) => [key, value - (now[key] ?? 0)]));
  showGains(boxes, now, more);
  return next;
}

/** What a layer adds to a skill, such as "普攻威力+1%". */
export function layerGain(job: number, layer: number): string {
  const [key, value = 0] = getOneAttributes(
    HeroAwakenDefinition.instance.getVo(job, STEPS_OF_LAYER * layer).layer_effect,
  );
  return key === undefined ? '' : `${AttributeDefinition.instance.getName(key)}+${value / 100}%`;
}

/** The title of a hero who has awakened: "觉醒·云游", or for higher grades "神觉·云游". */
// “觉醒·{0}” “神觉·{0}”
export const titleOf = ({ name, quality }: HeroVo): string => getLanguage(quality === 6 ? 1004923 : 1004935, name);

/** Shows the lights behind the figure of a hero who has awakened or soared. */
export function showAura(place: Component, figure: MovieClip | undefined, { awakenLv, soarLv }: HeroVo): void {
  const { x = 320, y = 498 } = figure ?? {};
  const index = figure ? place.getChildIndex(figure) : 0;
  UIUtil.showMcFlash(place, auraOf(awakenLv), { name: 'aura', x, y, scale: 1.9, index });
  UIUtil.showMcFlash(place, soarLv > 0 ? 'wujiangfeisheng' : '', { name: 'soaring', x, y, scale: 1.9, index });
}
