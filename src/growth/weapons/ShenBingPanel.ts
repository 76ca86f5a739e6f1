import { type Attribute, getAttributesArray, getAttributesList } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { MAIN } from '../../config/growth';
import { Guides } from '../../config/guides';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_SHENBING } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { bandTitle, MARGIN, paper, redDot, share } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, label } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import type { ItemRecord } from '../../widgets/goods/itemCells';
import { affords } from '../../widgets/goods/owned';
import { costCell, showCost, valueBox } from '../../widgets/heroes/growth';
import { LAST_ENHANCING } from './rules';
import { ShenBingData } from './ShenBingData';
import { ShenBingJHEvent, ShenBingJingLEvent, ShenBingQiangHEvent, ShenBingStarEvent } from './ShenBingEvents';
import { mostStars, type ShenBingVo } from './tables';

/** Size of a tab's panel. The window places it above the tabs. */
export const PANEL = { width: 640, height: 268 };
const columns = [0, 1].map((k) => MARGIN + share(2, k).x);
const PRICE_Y = 192;

/** Headings of the present values, and of those at the next level. */
const now = { look: 'noteOnPaper', x: columns[0] + 58, y: 17, width: 100, align: 'right', fit: true } as const;
const next = { ...now, x: columns[0] + 170, textId: 1003107 /* 下一级 */ };
const whole = { x: columns[0], width: 584, align: 'center' } as const;
const second = columns[1] - columns[0];

/** The note stands beside the price, or below the text that tells why there is none. */
const noteAt = {
  priced: { x: columns[0] + 76, y: PRICE_Y + 36, width: 270, align: 'left' },
  alone: { ...whole, y: PRICE_Y + 38 },
} as const;

const ShenBingPanelSkin = skin(
  'ShenBingPanelSkin',
  PANEL,
  paper({ height: PANEL.height }),
  label('presentTitle', now),
  group(
    'coming',
    PANEL,
    label('lb5', next),
    label({ ...now, x: now.x + second, textId: 1003106 /* 当前 */ }),
    label({ ...next, x: next.x + second }),
  ),
  each('value', 4, (k) => valueBox({ x: columns[k % 2], y: 46 + 48 * (k >> 1), height: 44 })),
  group('gifts', PANEL, bandTitle('giftsText', { y: 146, width: 584, height: 34 })),
  group(
    'price',
    PANEL,
    costCell('costFrame', 'costPic', 'costCount', {
      x: columns[0],
      y: PRICE_Y,
      countAt: { x: 76, y: 2, width: 230 },
    }),
    button('btn', { x: 384, y: PRICE_Y - 2, width: 228, height: 64 }, redDot('dot')),
  ),
  label('finished', {
    look: 'noteOnPaper',
    size: 24,
    left: 32,
    right: 32,
    y: PRICE_Y + 2,
    align: 'center',
    fit: true,
  }),
  label('tip', { look: 'noteOnPaper', fit: true }),
);

/** One attribute: its key, its present value, and its value at the next level, if there is one to show. */
type Value = [key: string, now: string | number, next?: string | number];

/** What a tab shows about a weapon, and its next step. */
interface Step {
  values: Value[];
  /** Id of the heading of the present values. */
  head?: number;
  /** Ids of the text on the button, and of the text before the special gain, if there is one. */
  word: number;
  gift?: number;
  /** Id of the note, if the tab has its own. */
  tip?: number;
  hasNote: boolean;
  /** The price of the step, or the id of the text that tells why there is none. */
  cost: ItemRecord | number;
}

/** Base of the window's tabs. Each raises the shown weapon in its own way. */
export abstract class ShenBingPanel extends skinned(UIPanel, ShenBingPanelSkin) {
  protected weapon?: ShenBingVo;
  private cost?: ItemRecord;

  /** The panel keeps the height of its skin. */
  override onResizePanel(): void {}

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.btn.on(TAP, () => this.raise());
    this.costPic.on(TAP, () => this.weapon && this.cost && this.tellSources(this.weapon, this.cost));
  }

  override show(weapon: ShenBingVo | undefined): void {
    super.show();
    if (!weapon) return;
    this.weapon = weapon;
    // “当前” “神兵属性惠及所有上阵英雄”
    const { values, head = 1003106, word, gift, tip = 1003102, hasNote, cost } = this.stepOf(weapon);
    this.cost = typeof cost === 'number' ? undefined : cost;
    this.coming.visible = values[0]?.[2] !== undefined;
    // If the next values are missing, the heading takes the whole width.
    this.presentTitle.textId = head;
    assign(this.presentTitle, this.coming.visible ? now : whole);
    values.slice(0, 4).forEach(([key, present, later], k) => {
      const box = this[`value${k}`];
      box.caption.text = `${AttributeDefinition.instance.getName(key)}:`;
      box.show(present, later);
    });
    const gifts = getAttributesArray(weapon.special_effect);
    this.gifts.visible = gifts.length > 0;
    this.giftsText.text = (gift ? getLanguage(gift) : '') + gifts.map(giftText).join('').trimEnd();
    this.price.visible = !!this.cost;
    this.finished.text = typeof cost === 'number' ? getLanguage(cost) : '';
    this.tip.textId = tip;
    assign(this.tip, this.cost ? noteAt.priced : noteAt.alone);
    this.btn.textId = word;
    this.dot.visible = hasNote;
    if (this.cost) showCost(this.cost, [this.costFrame, this.costPic, this.costCount], true, this.btn);
  }

  private raise(): void {
    if (!this.weapon || !this.cost) return;
    if (affords(this.cost)) MvcEventDispatcher.dispatch(UI_ID_SHENBING, this.take(this.weapon));
    else this.tellSources(this.weapon, this.cost);
  }

  protected abstract stepOf(weapon: ShenBingVo): Step;
  /** The request for the step. */
  protected abstract take(weapon: ShenBingVo): MvcEvent;

  /** Shows where players get more of the missing item. */
  protected tellSources(_weapon: ShenBingVo, cost: ItemRecord): void {
    if (cost instanceof ItemVo) GetFromPanel.instance.show(cost.guide, cost.name);
  }
}

const giftText = ([key, value]: Attribute): string => `${AttributeDefinition.instance.getName(key)} +${value / 100}%  `;

/** The tab where weapons wake, and are then enhanced. */
export class ShenBingQHPanle extends ShenBingPanel {
  protected stepOf(weapon: ShenBingVo): Step {
    const { activeSet, enhanceInfo = 0, activation, effect } = weapon;
    const [present, later] = [enhanceInfo, enhanceInfo + 1].map((level) =>
      getAttributesList(weapon.levelVo(level)?.str_effect),
    );
    const isLast = enhanceInfo >= LAST_ENHANCING;
    return {
      values: Object.entries(getAttributesList(effect)).map(
        ([key, base]): Value => [
          key,
          base + (present[key] ?? 0),
          activeSet && !isLast ? base + (later[key] ?? 0) : undefined,
        ],
      ),
      head: activeSet ? undefined : 1003117 /* 基础属性 */,
      word: activeSet ? 1003103 /* 强化 */ : 1003115 /* 唤醒 */,
      gift: 1003116 /* 神兵特性： */,
      hasNote: ShenBingData.instance.canEnhance(weapon),
      // “强化已到极致”
      cost: isLast ? 1003120 : getRewards(activeSet ? weapon.levelVo(enhanceInfo + 1)?.str_consume : activation)[0],
    };
  }

  protected take({ id: pid, activeSet }: ShenBingVo): MvcEvent {
    if (activeSet) return new ShenBingQiangHEvent({ pid });
    tellFeatures('guideStep', Guides.weapons, 1);
    return new ShenBingJHEvent({ pid });
  }

  protected override tellSources(weapon: ShenBingVo, cost: ItemRecord): void {
    const { activeSet, getform, name } = weapon;
    if (activeSet) super.tellSources(weapon, cost);
    else if (getform && getform !== '0') GetFromPanel.instance.show(getform, name);
    else ErrorCode.addCode(4309 /* 这件神兵的来历还… */);
  }
}

/** The tab where weapons are refined. Each level adds a percentage to their values. */
export class ShenBingJLPanle extends ShenBingPanel {
  protected stepOf(weapon: ShenBingVo): Step {
    const { activeSet, refiningInfo = 0 } = weapon;
    const row = weapon.levelVo(refiningInfo);
    const [present, later] = [row, weapon.levelVo(refiningInfo + 1)].map((one) => getAttributesList(one?.ref_effect));
    const percent = (gains: Record<string, number>, key: string) => `${(gains[`${key}_percent`] ?? 0) / 100}%`;
    const price = getRewards(weapon.levelVo(refiningInfo + 1)?.ref_consume)[0];
    const isLast = row?.ref_max === 1;
    return {
      values: MAIN.map((key) => [key, row ? percent(present, key) : '+0%', isLast ? undefined : percent(later, key)]),
      word: 1003105 /* 精炼 */,
      gift: 1003116 /* 神兵特性： */,
      tip: 1003108 /* 精炼让神兵属性按… */,
      hasNote: ShenBingData.instance.canRefine(weapon),
      cost: !activeSet ? 1003114 /* 唤醒后可以精炼 */ : isLast ? 1003119 /* 精炼已到极致 */ : price,
    };
  }

  protected take({ id: pid }: ShenBingVo): MvcEvent {
    return new ShenBingJingLEvent({ pid });
  }
}

/** The tab where weapons get stars. A star costs more of the seals that have woken the weapon. */
export class ShenBingStarPanel extends ShenBingPanel {
  protected stepOf(weapon: ShenBingVo): Step {
    const { activeSet, starLv = 1, activation } = weapon;
    const next = weapon.levelVo(starLv + 1);
    const [present, later] = [weapon.levelVo(starLv), next].map((one) => getAttributesList(one?.star_effect));
    const isLast = starLv >= mostStars();
    const [seal] = getRewards(activation);
    return {
      values: Object.keys({ ...present, ...later }).map((key) => [
        key,
        present[key] ?? 0,
        isLast ? undefined : (later[key] ?? 0),
      ]),
      word: 1003121 /* 升星 */,
      hasNote: ShenBingData.instance.canAddStar(weapon),
      // “唤醒后可以升星” “星级已到极致”
      cost: !activeSet ? 1003130 : isLast ? 1003122 : Object.assign(seal, { num: next?.star_consume }),
    };
  }

  protected take({ id: pid }: ShenBingVo): MvcEvent {
    return new ShenBingStarEvent({ pid });
  }
}
