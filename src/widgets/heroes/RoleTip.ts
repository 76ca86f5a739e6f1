/*
 * Fills a scrolling popup with all details of one hero. `show` goes through the sections in turn,
 * and each overwrites what the hero before has left, because a single instance serves all heroes.
 * Talents and souls are read from their tables step by step, each lookup starting from the entry
 * found before. A tap on a worn thing opens a further panel about it.
 */
import { getOneAttributes } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { card, heading, lacquer, moreBelow, PADDING, SCREEN } from '../../core/ui/style';
import { AutoUtil, powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { button } from '../../engine/button';
import { closest, TAP, type Touch } from '../../engine/component';
import { image } from '../../engine/image';
import { group } from '../../engine/kit';
import { type Label, label } from '../../engine/label';
import { row } from '../../engine/layouts';
import { list } from '../../engine/list';
import { scroller } from '../../engine/scroller';
import { single } from '../../engine/single';
import { bundle, each, type SkinNode, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { SoulDefinition, TalentDefinition } from '../../player/hero/tables';
import { RoleData } from '../../player/RoleData';
import { ShowRewardPanel } from '../dialogs/ShowRewardPanel';
import { heroValues, skillText } from './heroTexts';
import { RoleRender } from './RoleRender';

const VALUES_WIDTH = 616 - 2 * PADDING;
/** Place of the k-th line in columns. */
const at = (k: number, y: number, columns = 2) => ({
  x: 12 + (k % columns) * (VALUES_WIDTH / columns),
  y: y + Math.floor(k / columns) * 30,
  width: VALUES_WIDTH / columns - 14,
  fit: true,
});
const small = { look: 'noteOnPaper' } as const;
const title = <N extends string>(name: N, textId: number, y: number) => heading(name, { y, width: 360, textId });
/** A skill of a hero, with its sign. */
const skill = <N extends string>(name: N, sign: string, y: number) =>
  card(
    { left: 2, right: 2, top: undefined, bottom: undefined, y, height: 84 },
    image({ source: `kit_json.${sign}`, x: 12, y: 12, touchEnabled: false }),
    label(name, { look: 'noteOnPaper', x: 82, width: VALUES_WIDTH - 104, top: 0, bottom: 6, verticalAlign: 'middle' }),
  );
const long = { ...small, x: 12, width: VALUES_WIDTH - 24, lineSpacing: 4 } as const;

/** The things of one kind that a hero wears, below a caption. */
const worn = <L extends string, N extends string>(caption: L, name: N, x: number, y: number) =>
  bundle(
    label(caption, { ...small, x, y }),
    list(name, { x, y: y + 28, scaleX: 0.63, scaleY: 0.63, layout: row({ hgap: -6 }), itemRenderer: () => RoleRender }),
  );

/**
 * Eleven lines in two columns take six rows, from y 472 to 652. A thirteenth line would start at
 * 652 and run into the title at 664.
 */
const MOST_TALENTS = 11;
/**
 * Eight lines take four rows, from y 706 to 826, just above the title at 838. The names have a
 * fixed 0 before the number, which keeps `tlb01` apart from the talent label `tlb1`.
 */
const MOST_SOULS = 8;
/** The labels `tlb01` to `tlb08`. */
const souls: SkinNode<{ [key in `tlb0${number}`]: Label }> = {
  children: Array.from({ length: MOST_SOULS }, (_, k) => label(`tlb0${k + 1}`, { ...small, ...at(k, 706) })),
};
const values = { x: 372, width: 212 };
/**
 * The wall uses the same place and scale but x 462, so that a second copy of the picture carries
 * on to the right of the hall.
 */
const hall = { x: -126, y: -210, scaleX: 0.92, scaleY: 0.92 };

const RoleTipSkin = skin(
  'RoleTipSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 976, centerY: -18, textId: 1001120 /* 英雄详情 */, close: 'closeBtn' },
    scroller(
      'stage',
      { x: 10, y: 10, width: 596, height: 334, horizontal: false, vertical: false },
      // The wall covers the ground behind the values.
      group('stand', { width: 596, height: 334 }, image('wall', { ...hall, x: 462 }), image('hall', hall)),
    ),
    image('quality', { x: 24, y: 40, width: 48, height: 48, touchEnabled: false }),
    image('country', { x: 24, y: 94, width: 48, height: 48, touchEnabled: false }),
    lacquer({ x: 352, y: 44, width: 240, height: 286 }),
    label('nameLb', { look: 'heading', x: values.x, y: 60, width: 200, fit: true }),
    label('introLb', { look: 'note', ...values, y: 98, fit: true }),
    each('value', 5, (k) => label({ look: 'note', ...values, y: 128 + k * 29, fit: true })),
    label('zdl', { look: 'heading', size: 24, ...values, y: 282, fit: true }),
    label('source', { ...small, x: 28, y: 352, width: 560, align: 'center', fit: true }),
    scroller(
      'bar',
      { x: PADDING, y: 384, width: VALUES_WIDTH, height: 486, horizontal: false },
      group(
        'group',
        { width: VALUES_WIDTH, height: 1272 },
        title('title0', 1001125 /* 属性 */, 0),
        each('add', 13, (k) => label({ ...small, ...at(k, 42, 3) })),
        title('title1', 1001126 /* 技能 */, 202),
        skill('strikeText', 'strike', 244),
        skill('greatText', 'great', 334),
        title('title2', 1001127 /* 突破天赋 */, 430),
        each('tlb', MOST_TALENTS, (k) => label({ ...small, ...at(k, 472) })),
        title('title3', 1001128 /* 星魂 */, 664),
        souls,
        title('title5', 1002514 /* 佩戴 */, 838),
        worn('lb0', 'list0', 12, 880),
        worn('lb1', 'list1', 304, 880),
        worn('lb2', 'list2', 12, 992),
        label('lb3', { ...small, x: 12, y: 1096 }),
        title('title4', 1001129 /* 生平 */, 1136),
        label('intro', { ...long, y: 1178 }),
      ),
    ),
    image('below', {
      source: 'kit_json.below',
      x: PADDING,
      y: 816,
      width: VALUES_WIDTH,
      height: 56,
      touchEnabled: false,
    }),
    moreBelow('more', { bottom: 104 }),
    button('changeBtn', { centerX: 0, bottom: 26, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

const REACHED_COLOR = 0xc43205;
const NOT_YET = 0x643200;
/** The kind of worn things in each list: 1 equipment, 3 treasures, 4 life stars. */
const kinds = [1, 3, 4] as const;

/** The popup about a hero: growth, values, skills, future gains, and everything that the hero wears. */
export class RoleTip extends skinned(Dialog, RoleTipSkin) {
  static get instance(): RoleTip {
    return single(RoleTip);
  }

  protected override closeParts = ['changeBtn'];
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bounce = this.bar.bars = false;
    this.bar.on('scroll', () => {
      // The shade and the arrow show that more follows, and vanish at the end. Content 1272 high
      // in a view of 486 ends at a `scrollV` of 786.
      this.below.visible = this.more.visible = this.bar.scrollV < this.bar.contentHeight - this.bar.height;
    });
    // In the order of the labels below, which are matched by index. The last caption has no list
    // of its own.
    const captions = [1003921 /* 装备 */, 1003906 /* 宝物 */, 1003905 /* 命星 */, 1006600 /* 别无长物 */];
    [this.lb0, this.lb1, this.lb2, this.lb3].forEach((caption, k) => {
      caption.text = `【${getLanguage(captions[k])}】`;
    });
    // One listener on the popup serves the cells of all three lists, whatever items they get
    // later.
    this.on(TAP, this.showWorn, this);
  }

  /** Shows a hero of the player, or a row of the hero table. */
  override show(hero: HeroVo): void {
    super.show();
    // Otherwise the next hero would open where the player stopped reading about the last one.
    this.bar.scrollV = 0;
    this.showPortrait(hero);
    this.showGrowth(hero);
    // The skin has 13 such labels, `add0` to `add12`, so there may be no more texts than that.
    // With fewer, the remaining labels would keep their old text.
    heroValues(hero).forEach((text, k) => {
      this[`add${k}`].text = text;
    });
    const { skill_comm_add, skill_hero_add } = hero.getAwakeEft();
    // Both awakening gains are multiplied by 1000 for `skillText`: 0.2 is passed as 200.
    this.strikeText.text = skillText(hero.skill, skill_comm_add * 1000);
    this.greatText.text = skillText(hero.skill_hero, skill_hero_add * 1000);
    this.showTalents(hero);
    this.showSouls(hero);
    // The table marks line breaks as `[br]`. A hero without a story leaves the label without text.
    this.intro.text = hero.intro?.replaceAll('[br]', '\n');
    kinds.forEach((kind, k) => {
      // The index is that of the list, not the kind: `list1` gets kind 3 and `list2` kind 4.
      this[`list${k as 0 | 1 | 2}`].dataProvider = RoleData.instance.singleXX(kind, hero.id);
    });
  }

  private showPortrait({ name, intro2, pic, country, quality }: HeroVo): void {
    this.nameLb.text = name;
    this.introLb.text = `【${intro2}】`;
    this.country.source = `ui_json.ui_guo${country}`;
    this.quality.source = `ui_q${quality}_png`;
    this.hall.source = this.wall.source = `203_bg${quality}_jpg`;
    UIUtil.showMc(this.stand, `${pic}_l`, { name: 'portrait', x: 168, y: 322, scale: 0.5 });
  }

  private showGrowth(hero: HeroVo): void {
    const refining = AutoUtil.getNumberStr(hero.getRefiningZdl());
    this.value0.text = getLanguage(1001121 /* 等级： */) + hero.level;
    this.value1.text = getLanguage(1001122 /* 星级： */) + hero.star;
    this.value2.text = getLanguage(1001123 /* 突破： */) + hero.stages;
    this.value3.text = getLanguage(1001124 /* 培养战力： */) + refining;
    this.value4.text = getLanguage(1001116 /* 觉醒： */) + hero.getAwakeStr();
    this.source.text = getLanguage(1001174 /* 来源：{0} */, hero.getform_intro);
    // A row of the hero table may have no `fighting` yet, and then `getZdl` supplies the power.
    const power = hero.fighting > 0 ? hero.fighting : hero.getZdl();
    this.zdl.text = `${getLanguage(1003234 /* 战力 */)} ${powerText(power)}`;
  }

  private showTalents({ job, quality, stages }: HeroVo): void {
    // Level of the talent found last, from which the next lookup goes on. If the first talent
    // needs stage 2, the second lookup starts from 2.
    let stage = 0;
    for (let k = 0; k < MOST_TALENTS; k++) {
      const next = TalentDefinition.instance.getNextVo(stage, job, quality);
      const line = this[`tlb${k}`];
      // Without a further talent this is undefined, which clears the line of the hero before. `k +
      // 1` fills {1}, which the text does not use, so that the gain lands in {2}.
      line.text = next && getLanguage(1001168 /* {0}阶 {2} */, next.stage_level, k + 1, gainOf(next.effect));
      // A talent counts as reached from exactly its stage on.
      line.color = next && stages >= next.stage_level ? REACHED_COLOR : NOT_YET;
      // After the last talent, Infinity keeps the following lookups from starting again at the
      // first one.
      stage = next?.stage_level ?? Number.POSITIVE_INFINITY;
    }
  }

  /**
   * Walks through the table as `showTalents` does, but by stars instead of stages, and without
   * regard to the job.
   */
  private showSouls({ quality, star }: HeroVo): void {
    let last = 0;
    // Counts from 1, as the labels start at `tlb01`.
    for (let k = 1; k <= MOST_SOULS; k++) {
      const next = SoulDefinition.instance.getNextVo(last, quality);
      const line = this[`tlb0${k}`];
      line.text = next && getLanguage(1001169 /* {0}星 {1}… */, next.star_lv, next.name, gainOf(next.effect));
      line.color = next && star >= next.star_lv ? REACHED_COLOR : NOT_YET;
      last = next?.star_lv ?? Number.POSITIVE_INFINITY;
    }
  }

  private showWorn({ target }: Touch): void {
    // Looks upwards from the touched part for a cell. Taps beside the cells and on empty slots
    // give undefined and do nothing.
    const item = closest(target, RoleRender)?.data;
    if (item) ShowRewardPanel.instance.show(item);
  }
}

/** The first attribute of a gain, such as "攻击+5%". */
function gainOf(effect: string): string {
  // An effect without attributes yields no key, and the result is then an empty text. Where there
  // is a key, its value comes with it.
  const [key, value] = getOneAttributes(effect);
  return key === undefined ? '' : AttributeDefinition.instance.getNameAtt(key, value!);
}
