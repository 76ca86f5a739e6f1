/*
 * Shows one formation with its gains, its next level and the price, and sends the request to raise
 * it. The parent panel calls `show` with a formation, `showPrice` when the bag may have changed,
 * and `celebrate` when a level has risen. The panel keeps the formation itself as well as a copy
 * of the level it last drew; the difference between the two tells `celebrate` that this formation
 * has grown. A raise changes nothing here until the server has answered.
 */
import { getAttributesArray, getAttributesList } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { UI_ID_FORMATION } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { PADDING, paper, paperInner, share, well } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { bundle, skin, skinned, View } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { iconOf } from '../../widgets/goods/itemCells';
import { costCell, showCost, stepLine, valueBox } from '../../widgets/heroes/growth';
import { RollingNumber } from '../../widgets/RollingNumber';
import { FormationData } from './FormationData';
import { TacticalLevelInfoEvent } from './FormationEvents';
import { STEPS_OF_TIER } from './rules';
import type { TacticalVo } from './tables';

/**
 * Splits a level into tier and step. If a tier had ten steps, level 23 would read as tier 2, step
 * 3, and level 20 as tier 2, step 0.
 */
export const formationLevelText = (level: number): string =>
  // “阶” “级”
  Math.floor(level / STEPS_OF_TIER) + getLanguage(1001207) + (level % STEPS_OF_TIER) + getLanguage(1001506);

/** Milliseconds in which the signs behind a formation turn round once. */
const TURN_TIME = 90_000;
/**
 * Height of the paper at the bottom. The emblem ends at this height plus the paper's margin of 8,
 * so it fills just the space above the paper.
 */
const PAPER_HEIGHT = 330;
/** Labels for the gains of each attribute. */
const gains = { att: 'lb0', def: 'lb1', m_def: 'lb2', hp: 'lb3' } as const;
/** Labels for the gains that only the formation in use gives. */
const specials = ['lb4', 'lb5'] as const;
/**
 * The price, the note for the highest level and the note for a locked formation share this area,
 * and `show` decides which of them are visible.
 */
const PRICE_Y = 246;
/**
 * Lays the boxes out in two columns and two rows. Box 2 has k % 2 = 0 and isn't below 2, so it
 * stands in the left column at y 102.
 */
const gain = <N extends string>(name: N, attribute: string, k: number) =>
  valueBox(name, { ...share(2, k % 2), y: k < 2 ? 54 : 102, attribute });
const special = <N extends string>(name: N, y: number) =>
  stepLine(name, { x: PADDING + 14, y, width: 556, height: 38 });

/**
 * The image of the signs is shifted by -280 both ways inside `circle`, because a turn of the group
 * goes round the group's own origin.
 */
const FormationtacticalPanelSkin = skin(
  'FormationtacticalPanelSkin',
  { width: 640, touchThrough: true },
  group(
    'emblem',
    { left: 0, right: 0, top: 0, bottom: PAPER_HEIGHT + 8 },
    group(
      'shown',
      { centerX: 0, centerY: 0, width: 600, height: 296 },
      group('circle', { x: 300, y: 88, touchEnabled: false }, image({ source: '204_json.signs', x: -280, y: -280 })),
      image({ source: '204_json.medal', centerX: 0, y: -7, touchEnabled: false }),
      image('pic', { centerX: 0, y: 32, width: 112, height: 112, touchEnabled: false }),
      label('nameLb', { look: 'heading', left: 0, right: 0, y: 177, align: 'center' }),
      label('intro', { look: 'note', left: 0, right: 0, y: 219, align: 'center' }),
      well({ y: 254, width: 320, height: 38, touchEnabled: false }),
      label('zdl', { look: 'heading', size: 24, left: 146, right: 146, y: 257, align: 'center', fit: true }),
    ),
  ),
  paper(
    { height: PAPER_HEIGHT, bottom: 8 },
    stepLine('curLb', { x: PADDING, y: 8 }),
    bundle(gain('lb0', 'att', 0), gain('lb1', 'def', 1), gain('lb2', 'm_def', 2), gain('lb3', 'hp', 3)),
    paperInner('field', { y: 152, height: 86 }),
    bundle(special('lb4', 156), special('lb5', 196)),
    label('highest', { look: 'headingOnPaper', left: 20, right: 20, y: PRICE_Y, align: 'center' }),
    label('highestLevel', { look: 'noteOnPaper', left: 20, right: 20, y: PRICE_Y + 38, align: 'center' }),
    label('locked', { look: 'noteOnPaper', x: 330, y: PRICE_Y + 24, width: 260, align: 'center' }),
    group(
      'growth',
      { left: 0, right: 0, top: 0, bottom: 0 },
      costCell('itembg', 'costPic', 'costCount', {
        x: PADDING,
        y: PRICE_Y,
        size: 68,
        countAt: { x: 78, y: 20, width: 240 },
      }),
      button('btn', { x: 372, y: PRICE_Y, width: 228 }),
    ),
  ),
);

/** One formation: its gains now and at the next level, and the price of that level. */
export class FormationtacticalPanel extends skinned(View, FormationtacticalPanelSkin) {
  /**
   * The formation object itself, not a copy, so a level raised in FormationData can be seen here.
   */
  private current?: TacticalVo;
  /** The level that the panel shows. */
  private level = 0;
  private power!: RollingNumber;

  protected override childrenCreated(): void {
    this.locked.text = getLanguage(1001213 /* 这个阵法还没有开… */);
    this.highest.text = getLanguage(1001215 /* 已达到最高等级 */);
    for (const name of specials) this[name].setLooks({ look: 'onPaper', size: 20 }, { look: 'gainOnPaper', size: 20 });
    this.power = new RollingNumber(this.zdl, (power) => getLanguage(1011419 /* 阵法总战力 {0… */, power));
    // The angle goes back to 0 after each round. Without this the next round would run from 360 to
    // 360 and the signs would stand still.
    tween<typeof this.circle>(this.circle)
      .to({ angle: 360 }, TURN_TIME)
      .call(() => (this.circle.angle = 0))
      .forever();
    this.btn.on(TAP, this.raise, this);
    this.costPic.on(TAP, this.tellSource, this);
  }

  show(formation: TacticalVo): void {
    const tactics = FormationData.instance;
    const { level } = formation;
    // At the last level there is no next one: the gains get undefined for it, and the price gives
    // way to the note for the highest level.
    const isLast = level === tactics.lastLevel;
    const isUnlocked = tactics.isUnlocked(formation);
    this.current = formation;
    this.level = level;
    // This is the power of all unlocked formations together, so it stays the same when the player
    // looks at another one.
    this.power.rollTo(tactics.zhefaZHl());
    this.pic.source = iconOf(formation);
    this.nameLb.text = formation.name.replaceAll('[br]', '');
    this.intro.text = formation.intro;
    this.curLb.show(formationLevelText(level), isLast ? undefined : formationLevelText(level + 1));
    this.showGains(formation, isLast);
    this.growth.visible = !isLast;
    this.highest.visible = this.highestLevel.visible = isLast;
    this.highestLevel.text = `(${formationLevelText(level)})`;
    this.locked.visible = !isUnlocked && !isLast;
    // The button lies inside `growth`, so at the last level it is hidden along with it, even if
    // this is true.
    this.btn.visible = isUnlocked;
    // The last step of a tier leads into the next tier and gets its own word. With ten steps to a
    // tier, that would be level 9, since level 10 is tier 1, step 0.
    this.btn.text = getLanguage(level % STEPS_OF_TIER === STEPS_OF_TIER - 1 ? 1001211 /* 升阶 */ : 1001208 /* 升级 */);
    // The price is worked out from `current`, so this has to come after `current` is set.
    this.showPrice();
  }

  showPrice(): void {
    if (!this.price) return;
    showCost(this.price, [this.itembg, this.costPic, this.costCount], true, this.btn);
  }

  /** Shows that a formation has risen, if the panel shows that one. */
  celebrate(): void {
    // The message appears for every raise, even when the panel shows another formation; the effect
    // below doesn't.
    ErrorCode.addCode(100101 /* 阵法提升成功 */);
    // Drawn at level 4 and raised to 5, the formation differs from the copy and the effect plays.
    // If the levels agree, it wasn't this one that rose.
    if (!this.current || this.current.level === this.level) return;
    EffectUtil.showEft('hero_level_up_mc', this.pic.x + 65, this.pic.y + 65, {
      parent: this.shown,
      scaleX: 1.3,
      scaleY: 1.3,
    });
    // Redraws the gains and the price and copies the new level, so that the next call compares
    // with it.
    this.show(this.current);
  }

  private showGains({ effect, special_effect, level }: TacticalVo, isLast: boolean): void {
    const each = getAttributesList(effect);
    for (const [key, box] of Object.entries(gains)) {
      // The table holds the gain of a single level, so it is multiplied. With 30 for each level,
      // level 4 shows +120 now and 150 next. An attribute that the formation lacks shows +0.
      const one = each[key] ?? 0;
      this[box].show(`+${one * level}`, isLast ? undefined : one * (level + 1));
    }
    const more = getAttributesArray(special_effect);
    this.field.visible = more.length > 0;
    // The two lines start at y 156 and 196, so the field needs 86 to hold both and 46 for one.
    // With no special gains it is hidden.
    this.field.height = more.length > 1 ? 86 : 46;
    specials.forEach((name, k) => {
      // A line without an entry gets an undefined key and is hidden. The panel has two such lines,
      // so a third special gain wouldn't be shown.
      const [key, value = 0] = more[k] ?? [];
      this[name].visible = !!key;
      if (!key) return;
      const inUse = getLanguage(1001210 /* （使用时生效） */);
      const next = AttributeDefinition.instance.getValue1(key, value * (level + 1)) + inUse;
      this[name].show(gainText(key, value * level) + inUse, isLast ? undefined : next);
    });
  }

  /**
   * Worked out at each reading, so it follows the current formation and its level. It is undefined
   * before the first `show` and when there are no costs, and the callers check for that.
   */
  private get price(): ItemVo | undefined {
    return this.current && (getRewards(this.current.consume, this.current.level)[0] as ItemVo);
  }

  private raise(): void {
    if (!this.current) return;
    // `canLevel` is asked again at the tap, because the bag may have changed. If the formation
    // can't rise, the player is told where to get the item. The guide hears of the tap in both
    // cases.
    if (FormationData.instance.canLevel(this.current)) {
      MvcEventDispatcher.dispatch(UI_ID_FORMATION, new TacticalLevelInfoEvent({ pid: this.current.id }));
    } else this.tellSource();
    tellFeatures('guideStep', Guides.formations, 1);
  }

  private tellSource(): void {
    if (this.price) GetFromPanel.instance.show(this.price.guide, this.price.name);
  }
}

/** The text of a gain, such as "攻击 +120". */
const gainText = (key: string, value: number): string =>
  `${AttributeDefinition.instance.getName(key)} +${AttributeDefinition.instance.getValue1(key, value)}`;
