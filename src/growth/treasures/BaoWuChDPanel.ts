/*
 * Shows one hero with the treasures worn, the sum of their gains and their skills. `showRole` is
 * the way in: it keeps the hero as `wearer` and fills the tab, and the buttons and slots act on
 * that hero later. A change in `BaoWuData` runs `showRole` again with the same hero. A tap on a
 * slot leads to the details of its treasure, or to the choice of one if it is empty. Slots count
 * from 1, but the parts named after them count from 0.
 */
import { EffectUtil } from '../../core/anim/EffectUtil';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { signButton } from '../../core/ui/SignButton';
import { GAP, HEADER, helpButton, paper, SCREEN, share, TABS } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, image, label, list, tile } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { choosePlace } from '../../player/lineUp/choosePlace';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { valueBox } from '../../widgets/heroes/growth';
import { heroStand, standSlots } from '../../widgets/heroes/HeroStand';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { BaoWuBagPanel } from './BaoWuBagPanel';
import { BaoWuPic } from './BaoWuCells';
import { BaoWuChoosePanel } from './BaoWuChoosePanel';
import { BaoWuData } from './BaoWuData';
import { BaoWuXingXPanel } from './BaoWuXingXPanel';
import { SLOTS } from './rules';
import { noTreasure, PAPER_HEIGHT, TreasurePanel } from './TreasurePanel';
import { sumsOf } from './tables';

/**
 * The hero stands on top of the paper, which itself begins above the tabs.
 */
const STAND_BOTTOM = TABS + PAPER_HEIGHT;
const LINE_SIZE = { width: share(2).width, height: 44 };

const BaoWuSkillSkin = skin(
  'BaoWuSkillSkin',
  { ...LINE_SIZE, touchEnabled: false, touchChildren: false },
  image({ source: 'kit_json.paperBand', left: 0, right: 0, top: 0, bottom: 0 }),
  image({ source: 'kit_json.star', x: 10, y: 10, width: 22, height: 22 }),
  label('lb', {
    look: 'onPaper',
    size: 20,
    x: 40,
    width: LINE_SIZE.width - 52,
    top: 0,
    bottom: 2,
    verticalAlign: 'middle',
    fit: true,
  }),
);
/** The skill of a treasure. */
class BaoWuSkill extends skinned(ListRenderer<string>, BaoWuSkillSkin) {
  protected refresh(): void {
    this.lb.text = this.data;
  }
}

/**
 * The four value boxes fill two columns and two rows, at y 24 and 80: box 3 has k % 2 = 1 and k >>
 * 1 = 1, so it is the right one of the second row. They end at 128, just above the skills at 140.
 */
const BaoWuChDPanelSkin = skin(
  'BaoWuChDPanelSkin',
  { ...SCREEN, touchThrough: true },
  heroStand('stand', { bottom: STAND_BOTTOM }),
  standSlots('baowu', { bottom: STAND_BOTTOM }, (place, k) =>
    part<BaoWuPic, { idx: number }>(BaoWuPic)({ ...place, idx: k + 1 }),
  ),
  helpButton('ruleBtn', { x: 24, y: HEADER + 126 }),
  signButton('btn', { up: '239_json.bag', textId: 1011400 /* 背包 */, x: 480, y: HEADER + 119 }),
  signButton('changeBtn', { up: '203_json.change', textId: 1011401 /* 更换 */, x: 552, y: HEADER + 119 }),
  button('note', { kind: 'plain', up: '203_json.sheet', x: 408, bottom: STAND_BOTTOM + 16, width: 46, height: 46 }),
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    group(
      'gains',
      { width: 616, height: PAPER_HEIGHT },
      each('sxBg', 4, (k) => valueBox({ ...share(2, k % 2), y: 24 + 56 * (k >> 1), height: 48 })),
      list('skills', {
        x: share(2).x,
        y: 140,
        layout: tile({ cnum: 2, hgap: 2 * GAP, vgap: GAP }),
        itemRenderer: () => BaoWuSkill,
      }),
    ),
    noTreasure('none', {}),
  ),
);

/** The tab with the treasures that a hero wears, and what they give together. */
export class BaoWuChDPanel extends skinned(TreasurePanel, BaoWuChDPanelSkin) {
  private wearer?: HeroVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Passes the kept hero, which is undefined until the first `showRole`; that call then returns
    // early.
    this.watch(BaoWuData.instance, ['chDUpdate'], () => this.showRole(this.wearer));
    this.watch(BaoWuData.instance, ['curUpTypeChange'], this.flashSlot);
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005136 /* 一 每位英雄可以… */, 5));
    this.btn.on(TAP, () => BaoWuBagPanel.instance.show());
    // Does nothing until a hero is known, like the other taps that need one.
    this.changeBtn.on(TAP, () => this.wearer && choosePlace(this.wearer.teamPos, this.wearer.heroId));
    this.note.on(TAP, () => this.wearer && RoleTip.instance.show(this.wearer));
    this.stand.on('hero', () => this.wearer && RoleTip.instance.show(this.wearer));
    for (const slot of SLOTS) this[`baowu${slot - 1}`].on(TAP, () => this.openSlot(slot));
  }

  /**
   * Draws the whole tab for a hero. Without a hero it only forgets the last one, so the old
   * picture stays but taps on it do nothing.
   */
  showRole(hero: HeroVo | undefined): void {
    this.wearer = hero;
    if (!hero) return;
    this.stand.show(hero);
    const worn = SLOTS.map((slot) => BaoWuData.instance.getHeroBaowu(hero.id, slot));
    // Empty slots are set as well, with undefined, so that they don't keep the treasure of the
    // hero shown before.
    worn.forEach((treasure, k) => {
      this[`baowu${k}`].data = treasure;
    });
    const treasures = worn.filter((treasure) => treasure !== undefined);
    // Adds up equal attributes of the worn treasures, then drops sums that are zero or negative.
    const gains = sumsOf(treasures.map((treasure) => treasure.getAttributes())).filter(([, value]) => value > 0);
    // Goes through the four boxes and not through the gains: a box without a gain gets an empty
    // pair, and a fifth gain would not be shown.
    for (let k = 0; k < 4; k++) this[`sxBg${k}`].showAttribute(gains[k] ?? []);
    this.skills.dataProvider = treasures.map((treasure) => treasure.getSkill()).filter(Boolean);
    // Depends on the gains, not on the slots: treasures whose sums are all zero or less show this
    // too.
    this.none.visible = !gains.length;
    this.noteChange();
  }

  override noteChange(): void {
    const { id } = this.wearer ?? {};
    // Here the dot means only that something can be worn in the slot. Without a hero the dots go
    // out.
    for (const slot of SLOTS) this[`note${slot - 1}`].visible = !!id && BaoWuData.instance.canWear(id, slot);
  }

  private openSlot(slot: number): void {
    if (!this.wearer) return;
    const { id } = this.wearer;
    const worn = BaoWuData.instance.getHeroBaowu(id, slot);
    // The `true` tells the details that the treasure was opened from a hero's slot; the bag calls
    // the same panel without it.
    if (worn) BaoWuXingXPanel.instance.show(worn, true);
    else BaoWuChoosePanel.instance.show(id, slot);
  }

  /** Lights up the slot where a treasure was put on. */
  private flashSlot(): void {
    // `curUpType` holds the slot, from 1, and 0 means that there is nothing to show. It is set
    // back to 0 at the end, so one change lights up one slot once.
    const treasures = BaoWuData.instance;
    if (!treasures.curUpType) return;
    // The effect is not placed inside the slot, so the point in the slot is turned into global
    // coordinates first.
    const { x, y } = this[`baowu${treasures.curUpType - 1}`].toGlobal({ x: 49, y: 49 });
    EffectUtil.showEft('equip_mc_ll', x, y);
    treasures.curUpType = 0;
  }
}
