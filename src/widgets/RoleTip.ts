/*
 * Shows one hero in a dialog: a portrait with basic figures at the top, and below it a scrolling
 * sheet of values, skills, talents, souls and worn things. The skin sets up named labels and
 * lists, and `show` then writes the hero's data into them part by part. No field keeps the hero,
 * so a later change to the hero appears only after another `show`. Taps on worn things are handled
 * by one listener, set up along with the captions when the children are created.
 */
import { getOneAttributes } from '../config/formats/attributes';
import { AttributeDefinition } from '../config/tables/AttributeDefinition';
import { SoulDefinition, TalentDefinition } from '../config/tables/heroGrowth';
import { getLanguage } from '../core/text/LanguageManager';
import { bandTitle, closeButton, cover, lacquer, paper, ribbonTitle } from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { UIUtil } from '../core/util/UIUtil';
import { closest, TAP, type Touch } from '../engine/component';
import { button, group, image, label, list, row, scroller } from '../engine/kit';
import type { Label } from '../engine/label';
import { single } from '../engine/single';
import { bundle, each, type SkinNode, skin, skinned } from '../engine/skin';
import type { HeroVo } from '../player/hero/HeroVo';
import { RoleData } from '../player/RoleData';
import { Dialog } from './dialogs/Dialog';
import { ShowRewardPanel } from './dialogs/ShowRewardPanel';
import { heroValues, skillText } from './heroTexts';
import { RoleRender } from './RoleRender';

/**
 * Width of the scrolled sheet. `at` halves it, so even indexes start at x 12, odd ones at 292, and
 * each line is 260 wide.
 */
const WIDTH = 560;
/** Lines in two columns. */
const at = (k: number, y: number, height: number) => ({
  x: 12 + (k % 2) * (WIDTH / 2),
  y: y + Math.floor(k / 2) * height,
  width: WIDTH / 2 - 20,
  fit: true,
});
const small = { look: 'noteOnPaper', size: 18 } as const;
const heading = <N extends string>(name: N, y: number) => bandTitle(name, { y, left: 130, right: 130 });

/** What a hero wears of a kind, behind its caption. */
const worn = <L extends string, N extends string>(caption: L, name: N, x: number, y: number) =>
  bundle(
    label(caption, { ...small, x, y }),
    list(name, { x, y: y + 24, scaleX: 0.63, scaleY: 0.63, layout: row({ hgap: -6 }), itemRenderer: () => RoleRender }),
  );

/**
 * Eleven lines in two columns take six rows of 25, from y 444 to 594, just above the heading at
 * 598. More rows would need everything below to move down.
 */
const TALENTS = 11;
/**
 * Counts both the labels made here and the steps in `showSouls`. Four rows from y 640 end at 740,
 * before the heading at 746.
 */
const SOULS = 8;
/** tlb01 to tlb08. */
const souls: SkinNode<{ [key in `tlb0${number}`]: Label }> = {
  children: Array.from({ length: SOULS }, (_, k) => label(`tlb0${k + 1}`, { ...small, ...at(k, 640, 25) })),
};

/**
 * Positions inside the scroller are fixed numbers, not a flow. The inner group is 1099 high in a
 * window of 550, so it has to grow when a block is added at its end.
 */
export const RoleTipSkin = skin(
  'RoleTipSkin',
  { width: 640, height: 1136 },
  cover(),
  paper(
    'panel',
    { width: 600, height: 1010, centerY: 14 },
    group(
      'group2',
      { x: 20, y: 48, width: 356, height: 270 },
      lacquer({ left: 0, right: 0, height: 270 }),
      image('rays', { source: 'kit_json.rays', x: 58, y: 14, width: 240, height: 240, alpha: 0.55 }),
      image('quality', { x: 12, y: 12, width: 60, height: 60 }),
      image('country', { x: 296, y: 14 }),
    ),
    label('nameLb', { look: 'headingOnPaper', x: 392, y: 54, width: 190, fit: true }),
    label('introLb', { look: 'noteOnPaper', x: 386, y: 88, width: 190, fit: true }),
    each('value', 5, (k) => label({ look: 'onPaper', size: 20, x: 392, y: 118 + k * 31, width: 190, fit: true })),
    label('zdl', { look: 'heading', x: 392, y: 280, width: 190, fit: true }),
    label('value5', { ...small, x: 24, y: 328, width: 552, align: 'center', fit: true }),
    scroller(
      'bar',
      { x: 20, y: 360, width: WIDTH, height: 550, horizontal: false },
      group(
        'group',
        { width: WIDTH, height: 1099 },
        heading('title0', 0),
        each('add', 13, (k) => label({ look: 'onPaper', size: 19, ...at(k, 44, 28) })),
        heading('title1', 246),
        label('slb1', { look: 'onPaper', size: 18, color: '#643200', x: 12, y: 290, width: WIDTH - 24 }),
        label('slb3', { look: 'onPaper', size: 18, color: '#643200', x: 12, y: 344, width: WIDTH - 24 }),
        heading('title2', 400),
        each('tlb', TALENTS, (k) => label({ ...small, ...at(k, 444, 25) })),
        heading('title3', 598),
        souls,
        heading('title5', 746),
        worn('lb0', 'list0', 12, 786),
        worn('lb1', 'list1', 292, 786),
        worn('lb2', 'list2', 12, 876),
        heading('title4', 968),
        label('intro', { look: 'onPaper', size: 18, x: 12, y: 1012, width: WIDTH - 24 }),
      ),
    ),
    button('changeBtn', { centerX: 0, y: 926, width: 160 }),
    ribbonTitle('titleLb', { y: -36, width: 380 }),
    closeButton('closeBtn', { x: 556, y: -14 }),
  ),
);

/**
 * Colour of a talent or soul line whose stage or star level the hero has reached; `AHEAD` marks
 * those still to come.
 */
const REACHED = 0xc43205;
const AHEAD = 0x643200;
/** Kinds of what a hero wears, by list. */
const kinds = [1, 3, 4] as const;

/** The hero's sheet: growth, values, skills, what opens on the way, and what the hero wears. */
export class RoleTip extends skinned(Dialog, RoleTipSkin) {
  static get instance(): RoleTip {
    return single(RoleTip);
  }

  /**
   * These are names of parts in the skin. `changeBtn` gets no listener of its own in this class.
   */
  protected override closeParts = ['closeBtn', 'changeBtn'];
  protected override lift = 60;
  /**
   * The keys are part names from the skin, so renaming a part means renaming it here too. `title5`
   * stands above `title4` on the sheet.
   */
  protected override texts = {
    titleLb: 1001120,
    title0: 1001125,
    title1: 1001126,
    title2: 1001127,
    title3: 1001128,
    title4: 1001129,
    title5: 1002514,
    changeBtn: 1000002,
  };

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bounce = this.bar.bars = false;
    // The order of the ids must match `kinds` and the lists: `lb0` heads kind 1, `lb1` kind 3 and
    // `lb2` kind 4.
    [this.lb0, this.lb1, this.lb2].forEach((caption, k) => {
      caption.text = `【${getLanguage([1003921, 1003906, 1003905][k])}】`;
    });
    // Listens on the whole dialog, so the cells of all three lists need no listeners of their own.
    this.on(TAP, this.showWorn, this);
  }

  /** Somebody whom the player has, or a hero of the table. */
  override show(hero: HeroVo): void {
    super.show();
    this.bar.scrollV = 0;
    this.showPortrait(hero);
    this.showGrowth(hero);
    // Text k goes to label `add` k. The skin has 13 of them, so a fourteenth text would find no
    // label and throw.
    heroValues(hero).forEach((text, k) => {
      this[`add${k}`].text = text;
    });
    const { skill_comm_add, skill_hero_add } = hero.getAwakeEft();
    this.slb1.text = skillText(hero.skill, skill_comm_add);
    this.slb3.text = skillText(hero.skill_hero, skill_hero_add);
    // Has to follow the new text of `slb1`, because its height depends on the wrapping. With a
    // text 40 high, `slb3` lands at 290 + 40 + 8 = 338.
    this.slb3.y = this.slb1.y + this.slb1.textHeight + 8;
    this.showTalents(hero);
    this.showSouls(hero);
    this.intro.text = hero.intro?.replaceAll('[br]', '\n');
    kinds.forEach((kind, k) => {
      this[`list${k as 0 | 1 | 2}`].dataProvider = RoleData.instance.singleXX(kind, hero.id);
    });
  }

  private showPortrait({ name, intro2, pic, country, quality }: HeroVo): void {
    this.nameLb.text = name;
    this.introLb.text = `【${intro2}】`;
    this.country.source = `ui_json.ui_guo${country}`;
    this.quality.source = `ui_q${quality}_png`;
    // x 178 is the middle of `group2`, which is 356 wide, and y 252 is near its lower edge at 270.
    UIUtil.showMc(this.group2, pic, { name: 'portrait', x: 178, y: 252, index: 3 });
  }

  private showGrowth(hero: HeroVo): void {
    const refining = AutoUtil.getNumberStr(hero.getRefiningZdl());
    this.value0.text = getLanguage(1001121) + hero.level;
    this.value1.text = getLanguage(1001122) + hero.star;
    this.value2.text = getLanguage(1001123) + hero.stages;
    this.value3.text = getLanguage(1001124) + refining;
    this.value4.text = getLanguage(1001116) + hero.getAwakeStr();
    this.value5.text = getLanguage(1001174, hero.getform_intro);
    // A hero whose `fighting` is zero, negative or undefined gets the power from `getZdl` instead.
    const power = hero.fighting > 0 ? hero.fighting : hero.getZdl();
    this.zdl.text = `${getLanguage(1003234)} ${AutoUtil.getNumberStr(power, true)}`;
  }

  /**
   * Walks the talent table as a chain: the stage level of each entry found is the starting point
   * for the next lookup. If the entries found have levels 2 and 5, a hero at stage 3 gets the
   * first line in `REACHED` and the second in `AHEAD`.
   */
  private showTalents({ job, quality, stages }: HeroVo): void {
    let stage = 0;
    for (let k = 0; k < TALENTS; k++) {
      const next = TalentDefinition.instance.getNextVo(stage, job, quality);
      const line = this[`tlb${k}`];
      line.text = next && getLanguage(1001168, next.stage_level, k + 1, gainOf(next.effect));
      line.color = next && stages >= next.stage_level ? REACHED : AHEAD;
      // After the last entry, infinity keeps the remaining lookups from starting over at stage 0.
      // Their lines get no text, which also clears what an earlier hero left there.
      stage = next?.stage_level ?? Number.POSITIVE_INFINITY;
    }
  }

  /**
   * Follows the same chain as `showTalents`, but by star level and quality, without the job. It
   * counts from 1 because the labels start at `tlb01`.
   */
  private showSouls({ quality, star }: HeroVo): void {
    let last = 0;
    for (let k = 1; k <= SOULS; k++) {
      const next = SoulDefinition.instance.getNextVo(last, quality);
      const line = this[`tlb0${k}`];
      line.text = next && getLanguage(1001169, next.star_lv, next.name, gainOf(next.effect));
      line.color = next && star >= next.star_lv ? REACHED : AHEAD;
      last = next?.star_lv ?? Number.POSITIVE_INFINITY;
    }
  }

  /**
   * A tap may hit a picture deep inside a cell, so the cell is looked up from the target. Taps
   * outside a cell, or on one without data, do nothing.
   */
  private showWorn({ target }: Touch): void {
    const item = closest(target, RoleRender)?.data;
    if (item) ShowRewardPanel.instance.show(item);
  }
}

/** The first of the attributes, as "攻击+5%". */
function gainOf(effect: string): string {
  // Without a key there is nothing to name, so the result is an empty string. The `!` on the value
  // relies on this check.
  const [key, value] = getOneAttributes(effect);
  return key === undefined ? '' : AttributeDefinition.instance.getNameAtt(key, value!);
}
