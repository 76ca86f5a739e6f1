/*
 * Draws the level, gains and price of one record and sends the tap that raises it. The skin and
 * `showGains` both run through `gains` and `specials`, so a part named there has to exist in the
 * layout and take the values written to it. Data enters through `show`, which keeps the record and
 * the level drawn; `showPrice` refreshes only the cost and the red dot. A tap changes no level
 * here: `raise` sends an event, and `celebrate` redraws once the kept record's level differs from
 * the drawn one.
 */
import { getAttributesArray, getAttributesList } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import type { TacticalVo } from '../../config/tables/lineUp';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_FORMATION } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { divider, paper, redDot, well } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { skin, skinned, View } from '../../engine/skin';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { arrow, costCell, showCost, stepNext, stepNow, valueNext } from '../../widgets/growth';
import { iconOf } from '../../widgets/itemCells';
import { RollingNumber } from '../../widgets/RollingNumber';
import { FormationData } from './FormationData';
import { TacticalLevelInfoEvent } from './FormationEvents';

/** Ten steps make a tier: level 19 is tier 1, step 9. */
const STEPS = 10;
/**
 * A full tier starts again at step 0: level 20 gives tier 2, step 0, and level 9 gives tier 0,
 * step 9.
 */
export const levelText = (level: number): string =>
  Math.floor(level / STEPS) + getLanguage(1001207) + (level % STEPS) + getLanguage(1001506);

/**
 * Height of the lower sheet. The emblem's area ends at this height plus the sheet's bottom margin
 * of 8, so the two meet without overlapping.
 */
const PAPER = 330;
/** By attribute: the label of what it gives now, the one of the next level, and their place. */
const gains = [
  ['att', 'lb0', 'lb6', 32, 56],
  ['def', 'lb1', 'lb7', 323, 56],
  ['hp', 'lb2', 'lb8', 32, 90],
  ['m_def', 'lb3', 'lb9', 323, 90],
] as const;
/** What only the array in use gives: at most two gains, each on a field of its own. */
const specials = [
  ['lb4', 'lb10', 'img5', 'field0'],
  ['lb5', 'lb11', 'img6', 'field1'],
] as const;
/**
 * Row 0 lies at y 130 and row 1 at 170. The present gain, the arrow and the next gain all start
 * here; `showGains` then moves the last two to the right.
 */
const specialAt = (k: number) => ({ x: 84, y: 130 + k * 40, touchEnabled: false });
const onField = { look: 'value', size: 18 } as const;
const PRICE = 216;

/**
 * Whatever concerns a next level sits in `group`, so hiding that one part clears it all at the
 * last level. `lb12` and `lb13` share the price's place and stay outside, because they show just
 * when `group` is hidden.
 */
export const FormationtacticalPanelSkin = skin(
  'FormationtacticalPanelSkin',
  { width: 640, touchThrough: true },
  group(
    'emblem',
    { left: 0, right: 0, top: 0, bottom: PAPER + 8 },
    group(
      'shown',
      { centerX: 0, centerY: 0, width: 600, height: 290 },
      image({ source: 'kit_json.rays', centerX: 0, y: -61, width: 300, height: 300, alpha: 0.6, touchEnabled: false }),
      image({ source: '204_json.204_9', centerX: 0, y: 14, width: 150, height: 150, touchEnabled: false }),
      image('pic', { centerX: 0, y: 24, width: 130, height: 130, touchEnabled: false }),
      label('nameLb', { look: 'heading', left: 0, right: 0, y: 170, align: 'center' }),
      label('intro', { look: 'note', left: 0, right: 0, y: 208, align: 'center' }),
      well({ y: 244, width: 320, height: 38, touchEnabled: false }),
      label('zdl', { look: 'heading', size: 24, left: 146, right: 146, y: 247, align: 'center', fit: true }),
    ),
  ),
  paper(
    { height: PAPER, bottom: 8 },
    stepNow('curLb', 16),
    ...gains.map(([, now, , x, y]) => label(now, { look: 'onPaper', x, y, width: 146, fit: true })),
    ...specials.map(([, , , field], k) => well(field, { y: specialAt(k).y - 6, height: 34 })),
    ...specials.map(([now], k) => richLabel(now, { ...onField, ...specialAt(k) })),
    divider({ y: 198 }),
    label('lb12', { look: 'headingOnPaper', left: 20, right: 20, y: PRICE + 10, align: 'center' }),
    label('lb13', { look: 'noteOnPaper', left: 20, right: 20, y: PRICE + 48, align: 'center' }),
    label('lb', { look: 'noteOnPaper', x: 330, y: PRICE + 24, width: 260, align: 'center' }),
    group(
      'group',
      { left: 0, right: 0, top: 0, bottom: 0 },
      stepNext('curLb1', 16),
      ...gains.map(([, , next, x, y]) => valueNext(next, { x, y })),
      ...specials.map(([, , img], k) => group(img, specialAt(k), arrow({ x: 0, y: 4 }))),
      ...specials.map(([, next], k) => richLabel(next, { ...onField, ...specialAt(k) })),
      costCell('itembg', 'pic1', 'lb16', { x: 32, y: PRICE, countAt: { x: 86, y: 24, width: 190 } }),
      button('btn', { x: 404, y: PRICE + 6, width: 190 }, redDot()),
    ),
  ),
);

/** One array: what it gives now and with the next level, and what that costs. */
export class FormationtacticalPanel extends skinned(View, FormationtacticalPanelSkin) {
  /**
   * Unset until the first `show`. It is a reference, not a copy: `celebrate` notices a rise only
   * if this same object receives the new level.
   */
  private vo?: TacticalVo;
  /** The level that it shows. */
  private level = 0;
  /**
   * Created in `childrenCreated`, so `show` can't run before that.
   */
  private power!: RollingNumber;

  protected override childrenCreated(): void {
    this.lb.text = getLanguage(1001213);
    this.lb12.text = getLanguage(1001215);
    this.power = new RollingNumber(this.zdl, (power) => `阵法总战力 ${power}`);
    this.btn.on(TAP, this.raise, this);
    this.pic1.on(TAP, this.tellSource, this);
  }

  show(array: TacticalVo): void {
    const formation = FormationData.instance;
    const { level } = array;
    // At the last level the texts for `level + 1` are still filled in, but they stay unseen inside
    // the hidden `group`.
    const isLast = level === formation.lastLevel;
    const isUnlocked = formation.isUnlocked(array);
    this.vo = array;
    this.level = level;
    this.power.rollTo(formation.zhefaZHl());
    this.pic.source = iconOf(array);
    this.nameLb.text = array.name.replaceAll('[br]', '');
    this.intro.text = array.intro;
    this.curLb.text = levelText(level);
    this.curLb1.text = levelText(level + 1);
    this.showGains(array);
    this.group.visible = !isLast;
    this.lb12.visible = this.lb13.visible = isLast;
    this.lb13.text = `(${levelText(level)})`;
    this.lb.visible = !isUnlocked && !isLast;
    this.btn.visible = isUnlocked;
    // The step that completes a tier has its own caption: at level 19 the remainder is 9, and the
    // next raise reaches tier 2.
    this.btn.text = getLanguage(level % STEPS === STEPS - 1 ? 1001211 : 1001208);
    this.showPrice();
  }

  /**
   * Works on the record of the latest `show`, so it can be called alone when only the player's
   * goods have changed. Without a price it leaves everything as it is.
   */
  showPrice(): void {
    if (!this.price) return;
    showCost(this.price, [this.itembg, this.pic1, this.lb16], true);
    this.note.visible = FormationData.instance.canLevel(this.vo!);
  }

  /** The server has raised an array: shows it, if it is this one. */
  celebrate(): void {
    ErrorCode.addCode(100101);
    // Equal levels mean that this record hasn't risen, so only the message above appears.
    if (!this.vo || this.vo.level === this.level) return;
    // The picture is 130 wide and high, so 65 puts the effect at its centre. Both have `shown` as
    // parent and share its coordinates.
    EffectUtil.showEft('hero_level_up_mc', this.pic.x + 65, this.pic.y + 65, {
      parent: this.shown,
      scaleX: 1.3,
      scaleY: 1.3,
    });
    // This also stores the new level, so another call without a further rise plays no effect.
    this.show(this.vo);
  }

  /**
   * The effects hold the gain of a single level, which is multiplied: 12 a level gives 228 at
   * level 19 and 240 for the next. An attribute that the record lacks counts as 0.
   */
  private showGains({ effect, special_effect, level }: TacticalVo): void {
    const each = getAttributesList(effect);
    for (const [key, now, next] of gains) {
      this[now].text = gainText(key, (each[key] ?? 0) * level);
      this[next].text = (each[key] ?? 0) * (level + 1);
    }
    const more = getAttributesArray(special_effect);
    const inUse = { text: getLanguage(1001210), color: 0x0cef37 };
    for (const [k, [now, next, img, field]] of specials.entries()) {
      const [key, value] = more[k] ?? [];
      // Set before the `continue`, so that a row left from the record shown before disappears when
      // this one has fewer special gains.
      for (const part of [this[now], this[next], this[img], this[field]]) part.visible = !!key;
      if (!key) continue;
      this[now].runs = [{ text: gainText(key, value! * level) }, inUse];
      this[next].runs = [{ text: String(AttributeDefinition.instance.getValue1(key, value! * (level + 1))) }, inUse];
      // Needs the runs set above, since the width depends on them. The text starts at 84, so the
      // arrow stands 9 behind its end: a width of 100 puts the arrow at 193 and the next value at
      // 222.
      this[img].x = this[now].textWidth + 93;
      this[next].x = this[img].x + 29;
    }
  }

  /**
   * Can also be undefined when the cost has no entries, which the cast hides, so callers test it
   * first.
   */
  private get price(): ItemVo | undefined {
    return this.vo && (getRewards(this.vo.consume, this.vo.level)[0] as ItemVo);
  }

  private raise(): void {
    if (!this.vo) return;
    if (FormationData.instance.canLevel(this.vo)) {
      MvcEventDispatcher.dispatch(UI_ID_FORMATION, new TacticalLevelInfoEvent(this.vo.id));
    } else this.tellSource();
    // Told after either outcome, even when the tap only opened the hint about sources.
    tellFeatures('guideStep', 125, 1);
  }

  private tellSource(): void {
    if (this.price) GetFromPanel.instance.show(this.price.guide, this.price.name);
  }
}

/** "攻击 +120" */
const gainText = (key: string, value: number): string =>
  `${AttributeDefinition.instance.getName(key)} +${AttributeDefinition.instance.getValue1(key, value)}`;
