/*
 * Shows what training has added to four values, marks the one whose turn is next with a light, and
 * asks the server side for one or ten rounds through an event. Each refresh either shows the price
 * of the coming turn or, once the hero is fully trained, a note in its place. Showing the price
 * also stores the items and whether one is short, and the taps on buttons and cells rely on that.
 */
import { getAttributesArray } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { MAIN } from '../../config/growth';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { ItemVo } from '../../config/tables/ItemDefinition';
import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import type { IItemDisplay } from '../../core/hooks';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { paper, redDot } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { each, skin, skinned } from '../../engine/skin';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { costCell, showCost } from '../../widgets/heroes/growth';
import { RoleData } from '../RoleData';
import { RoleRefiningEvent } from './HeroEvents';
import type { HeroVo } from './HeroVo';
import { PANEL, setVisible, TrainingPanel } from './TrainingPanel';
import { RefiningDefinition, RefiningMaxDefinition } from './tables';

/** The x of the middle of each medal. */
const MEDALS = [100, 247, 394, 541];
/**
 * The y of the middle of each medal. The light is placed by the same point as the pictures.
 */
const MEDAL_Y = 60;
/** Top of the step and its price. */
const PRICE_Y = 190;

/**
 * Cells stand 88 pixels apart, at x 30, 118 and 206. The last ends at 272, just before the first
 * button at 292.
 */
const price = <B extends string, P extends string, C extends string>(frame: B, picture: P, count: C, k: number) =>
  costCell(frame, picture, count, {
    x: 30 + k * 88,
    y: PRICE_Y - 32,
    size: 66,
    countAt: { x: -4, y: 67, width: 74, align: 'center' },
  });

const RoleRefiningPanelSkin = skin(
  'RoleRefiningPanelSkin',
  PANEL,
  paper({ height: PANEL.height }),
  group(
    'medals',
    PANEL,
    ...MAIN.map((value, k) => image({ source: `203_json.${value}`, x: MEDALS[k] - 38, y: MEDAL_Y - 40 })),
  ),
  each('lb', 4, (k) => label({ look: 'onPaper', x: MEDALS[k] - 70, y: 108, width: 140, align: 'center', fit: true })),
  group(
    'growth',
    PANEL,
    price('itemBg0', 'img0', 'count0', 0),
    price('itemBg1', 'img1', 'count1', 1),
    price('itemBg2', 'img2', 'count2', 2),
    button(
      'refineTenBtn',
      { x: 292, y: PRICE_Y - 8, width: 150, kind: 'second', textId: 1001117 /* 培养十次 */ },
      redDot('refineTenDot'),
    ),
    button('refineBtn', { x: 452, y: PRICE_Y - 8, width: 160, textId: 1001103 /* 培养 */ }, redDot('refineDot')),
  ),
  label('maxNote', { look: 'noteOnPaper', left: 32, right: 32, y: PRICE_Y + 26, align: 'center' }),
);

/** Cells for the items that training costs. The last cell is filled first. */
const CELLS = [2, 1, 0] as const;

/** Trains four values in turn. Their limits rise with the player's level. */
export class RoleRefiningPanel extends skinned(TrainingPanel, RoleRefiningPanelSkin) {
  /** Whether the player has too little of an item. */
  private isShort = false;
  /** The items in the cells. */
  private items: (IItemDisplay | undefined)[] = [];
  /** The light around the value that is trained next. */
  private light?: FrameMovieClip;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.refineBtn.on(TAP, () => this.refine(0));
    this.refineTenBtn.on(TAP, () => this.refine(1));
    for (const cell of CELLS) this[`img${cell}`].on(TAP, () => this.tellSource(cell));
  }

  protected refresh(hero: HeroVo): void {
    // How often each value was trained, by the key of its attribute. A key that isn't listed here
    // falls back to hpLtCnt below.
    const counts: Record<string, number> = { att: hero.atkLtCnt, def: hero.defLtCnt, m_def: hero.mdefLtCnt };
    MAIN.forEach((_, k) => {
      // Table rows count from 1, while medals and labels count from 0. The last attribute of the
      // row is the one shown; without one, the gain is 0.
      const [key, gain] = getAttributesArray(RefiningDefinition.instance.getVo(k + 1).effect).at(-1) ?? ['', 0];
      // A gain of 20 per training and 15 trainings make 300, which is then formatted.
      const total = AutoUtil.getNumberStr(gain * (counts[key] ?? hero.hpLtCnt));
      this[`lb${k}`].text = `${AttributeDefinition.instance.getName(key)}+${total}`;
    });
    const isTrained = hero.isTrained();
    setVisible(!isTrained, this.growth);
    setVisible(isTrained, this.maxNote);
    if (isTrained) {
      // Without a row or a further level, -1 leads to the note that the highest level is reached.
      const { maxNextLevel = -1 } = RefiningMaxDefinition.instance.getVo(hero.quality, RoleData.instance.level) ?? {};
      // “主公达到{0}级后可以继续培养” “已达到最高等级”
      this.maxNote.text = maxNextLevel > 0 ? getLanguage(1001175, maxNextLevel) : getLanguage(1001131);
      // The light is a child of the panel and not of the hidden group, so it has to be removed by
      // itself. Clearing the field lets showTurn make a new one.
      this.light?.destroy();
      this.light = undefined;
    } else this.showTurn(hero.nextRefining());
  }

  noteChange(): void {
    this.refineDot.visible = this.refineTenDot.visible = this.has('canRefining');
  }

  /**
   * Takes the turn as an index from 0 to 3 into the medals. The light is made once and then only
   * moved.
   */
  private showTurn(turn: number): void {
    if (!this.light) {
      this.light = this.addChild(new FrameMovieClip('actIconCircle'));
      this.light.scale.set(1.6);
      this.light.gotoAndPlay(1, -1);
    }
    this.light.position.set(MEDALS[turn], MEDAL_Y);
    const price = getRewards(RefiningDefinition.instance.getVo(turn + 1).consume);
    // The loop only ever sets this to true, so it must start afresh for each price.
    this.isShort = false;
    // Fills the cells from the right, next to the buttons. With two items, the first goes to cell
    // 2 and the second to cell 1, while cell 0 is hidden and its stored item cleared.
    CELLS.forEach((cell, k) => {
      const item = price[k];
      const parts = [this[`itemBg${cell}`], this[`img${cell}`], this[`count${cell}`]] as const;
      this.items[cell] = item;
      setVisible(!!item, ...parts);
      if (item && !showCost(item, parts)) this.isShort = true;
    });
    // Both buttons go by the price of the one turn on display, the button for ten rounds too.
    this.refineBtn.refuses = this.refineTenBtn.refuses = this.isShort;
  }

  /**
   * The type is 0 for a single training and 1 for ten.
   */
  private refine(type: number): void {
    if (this.isShort) ErrorCode.addCode(Codes.noMaterial);
    else if (this.hero) this.ask(new RoleRefiningEvent({ id: this.hero.id, types: type }));
  }

  private tellSource(cell: number): void {
    const item = this.items[cell];
    // Other kinds of goods, and empty cells, do nothing when tapped.
    if (item instanceof ItemVo) GetFromPanel.instance.show(item.guide, item.name);
  }
}
