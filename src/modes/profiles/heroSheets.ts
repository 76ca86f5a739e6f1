/*
 * Draws the three profile tabs about a single hero: attributes with equipment, life stars, and
 * treasures. `update` fills the strip, which sets `anniuNum` in SingleRoleData to the first hero's
 * id, and a tap on the strip changes that number and emits 'choose'. Both paths end in `refresh`,
 * which looks up the hero with that pid and hands it to the tab's `showHero`. The selection lives
 * in SingleRoleData and not in the tabs, so `update` has to run before there is a hero to draw.
 */
import { type Attribute, getAttributesArray } from '../../config/formats/attributes';
import type { IItemDisplay } from '../../core/hooks';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, heading } from '../../core/ui/style';
import { listOf } from '../../core/util/listOf';
import { label, list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { part, skin, skinned } from '../../engine/skin';
import { MainSkillLvDefinition } from '../../growth/beasts/tables';
import { LifeStarDefinition, LifeStarVo } from '../../growth/lifeStars/tables';
import { sumsOf } from '../../growth/treasures/tables';
import { EquipDefinition } from '../../player/equip/tables';
import { ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { ratesOf } from '../../widgets/heroes/heroTexts';
import { RoleRender } from '../../widgets/heroes/RoleRender';
import { SingleRoleData } from './SingleRoleData';
import type { HeroEntry, SingleRole } from './SingleRoleVo';
import {
  heroOf,
  lineOf,
  linesOf,
  mainLines,
  print,
  profileStrip,
  SHEET,
  Sheet,
  SingleRoleRender,
  type SingleStrip,
  valueLines,
} from './sheet';

// Tabs of a profile that show one hero of the line-up.

type Worn = (IItemDisplay & object) | undefined;

class WornPic extends RoleRender {
  protected override refresh(): void {
    super.refresh();
    this.addBtn.visible = false;
    // The level of a life star stands behind its name.
    if (this.data instanceof LifeStarVo) this.lv.text = '';
    // A free place has no data, so its glow is asked for with quality 0.
    showGlow(this, { ...ownGlow, x: 49, y: 49 }, this.data?.quality ?? 0);
  }
}

const SingleEquipRenderSkin = skin(
  'SingleEquipRenderSkin',
  { width: 140, height: 166, touchChildren: false },
  card({}),
  part(WornPic)('worn', { x: 20, y: 8 }),
  label('nameLb', { look: 'onPaper', size: 20, x: 6, y: 132, width: 128, align: 'center', fit: true }),
);

/** Something that a hero wears, or a free place for it. */
class SingleEquipRender extends skinned(ListRenderer<Worn>, SingleEquipRenderSkin) {
  protected override isPlace = true;

  protected refresh(): void {
    // Undefined stands for a free place. The name then becomes undefined too, and the label keeps
    // its former tint because there is no quality to take one from.
    const item = this.data;
    this.worn.data = item;
    this.nameLb.text = item instanceof LifeStarVo ? `${item.name} LV.${item.lv}` : item?.name;
    if (item) tint(this.nameLb, item.quality);
  }
}

/**
 * The gap makes a row of 140-wide cells fill the sheet's 584: 3 × 140 + 2 × 82 for the stars, 4 ×
 * 140 + 3 × 8 for the treasures.
 */
const worn = <N extends string>(name: N, cnum: number, hgap: number) =>
  list(name, { y: 188, itemRenderer: () => SingleEquipRender, layout: tile({ cnum, hgap, vgap: 6 }) });
const heroes = profileStrip('heroes', { itemRenderer: () => SingleRoleRender });

/** Base of the tabs about one hero. It shows the hero that is selected in the strip. */
abstract class HeroSheet extends Sheet {
  declare readonly heroes: SingleStrip;

  protected abstract showHero(hero: HeroEntry, profile: SingleRole): void;

  protected override childrenCreated(): void {
    // The strip stores the new id in `anniuNum` before it emits, so the handler can ignore the
    // event's argument.
    this.heroes.on('choose', () => this.refresh());
  }

  update(): void {
    const entries = SingleRoleData.instance.fristVo?.heroVos ?? [];
    // This must come before `refresh`, because `fill` resets `anniuNum` to the first hero, or to 0
    // for an empty list. Places count from 1.
    this.heroes.fill(entries.map((entry, k) => heroOf(entry, k + 1)));
    this.refresh();
  }

  private refresh(): void {
    const { fristVo, anniuNum } = SingleRoleData.instance;
    const hero = fristVo?.heroVos.find(({ heroInfo }) => heroInfo.heroPid === anniuNum);
    // With no profile or no match, `showHero` isn't called and the tab keeps what it drew last.
    if (hero) this.showHero(hero, fristVo!);
  }
}

/** Returns a list of this length, with undefined for free places. */
const filled = <T>(items: readonly T[], places: number): (T | undefined)[] =>
  Array.from({ length: places }, (_, k) => items[k]);

/** Skills of the lord that have an effect only in fights. */
const cast = [5001, 5002, 5003];
/** For each attribute, the key under which the lord's skills raise it by a percentage. */
const shares: Record<string, string> = { att: 'att_percent', def: 'def_percent', m_def: 'm_def_percent' };

/** A hero's attributes, including what the lord's skills add. */
function heroValues({ heroInfo: hero }: HeroEntry, skills: SingleRole['passiveSkills'] = []): Attribute[] {
  // Sums the effects of the skills by key, so two skills that raise the same key add up before any
  // percentage is applied.
  const gains: Record<string, number> = {};
  for (const { sid, lv } of skills) {
    if (cast.includes(sid)) continue;
    for (const [key, value] of getAttributesArray(MainSkillLvDefinition.instance.getVo(sid, lv)?.effect)) {
      gains[key] = (gains[key] ?? 0) + value;
    }
  }
  // The order matters: SingleHeroPanel cuts this list after the first MAIN_VALUES entries, so the
  // four main attributes must stay in front of the rates.
  const values: Attribute[] = [
    ['att', hero.atk],
    ['def', hero.def],
    ['m_def', hero.mdef],
    ['hp', hero.hp],
    ...ratesOf(hero),
  ];
  return values.map(([key, value = 0]) => {
    const share = shares[key];
    // Shares count in ten-thousandths and are rounded down: 2500 on an attack of 1001 adds
    // floor(0.25 × 1001) = 250. Keys without an entry in `shares`, such as 'hp', get their gain
    // added as it is.
    return [key, value + (share ? Math.floor(((gains[share] ?? 0) / 10_000) * value) : (gains[key] ?? 0))];
  });
}

const EQUIPMENT_SLOTS = 4;
/** Number of main attributes: attack, two kinds of defence, and health. */
const MAIN_VALUES = 4;

const SingleHeroPanelSkin = skin(
  'SingleHeroPanelSkin',
  SHEET,
  heroes,
  heading({ y: 148, textId: 1003962 /* 属性 */ }),
  mainLines('mains', 188),
  valueLines('values', 290),
  heading({ y: 430, textId: 1003963 /* 装备 */ }),
  list('equips', { y: 470, itemRenderer: () => SingleEquipRender, layout: tile({ cnum: 4, hgap: 8 }) }),
);

/** A hero's attributes and equipment. */
export class SingleHeroPanel extends skinned(HeroSheet, SingleHeroPanelSkin) {
  protected showHero(hero: HeroEntry, { passiveSkills }: SingleRole): void {
    // Uses `lineOf` and not `linesOf`, which drops zeros. A main attribute of 0 would otherwise
    // vanish and shift a rate into the upper list.
    const values = heroValues(hero, passiveSkills).map((pair) => lineOf(pair));
    this.mains.dataProvider = values.slice(0, MAIN_VALUES);
    this.values.dataProvider = values.slice(MAIN_VALUES);
    // The entry's fields other than `equipid` are written onto the object that `getVo` returns, so
    // the cell finds the table's data and the piece's growth in one record.
    const equips = listOf(hero.equips).map(({ equipid, ...growth }) =>
      Object.assign(EquipDefinition.instance.getVo(equipid), growth),
    );
    // Two pieces give two items and then two undefined, so four cells are drawn. Pieces beyond the
    // fourth would be cut off.
    this.equips.dataProvider = filled(equips, EQUIPMENT_SLOTS);
  }
}

/**
 * Two rows of three end at 188 + 2 × 166 + 6 = 526, just above the next heading at 536. More slots
 * need that heading and the values moved.
 */
const STAR_SLOTS = 6;

const SingleMingXPanelSkin = skin(
  'SingleMingXPanelSkin',
  SHEET,
  heroes,
  heading({ y: 148, textId: 1003928 /* 命星 */ }),
  worn('stars', 3, 82),
  heading({ y: 536, textId: 1003965 /* 命星属性 */ }),
  valueLines('values', 576),
);

/** The life stars that a hero wears. */
export class SingleMingXPanel extends skinned(HeroSheet, SingleMingXPanelSkin) {
  protected showHero(hero: HeroEntry): void {
    const stars = hero.stars.map(({ starId, starLv: lv }) =>
      Object.assign(LifeStarDefinition.instance.getVo(starId), { lv }),
    );
    this.stars.dataProvider = filled(stars, STAR_SLOTS);
    // Takes the first attribute of each star and skips it if it isn't above 0. Stars aren't
    // summed, so two with the same attribute give two lines.
    this.values.dataProvider = stars.flatMap((star) => linesOf(star.getEffetAll().slice(0, 1), '+'));
  }
}

const TREASURE_SLOTS = [1, 2, 3, 4];

const SkillLineSkin = skin(
  'SkillLineSkin',
  { width: 288, height: 38, touchEnabled: false },
  card({}),
  label('line', { look: 'noteOnPaper', x: 12, y: 7, width: 264, fit: true }),
);
class SkillLine extends skinned(ListRenderer<string>, SkillLineSkin) {
  protected refresh(): void {
    this.line.text = this.data;
  }
}

const SingleBaoWuPanelSkin = skin(
  'SingleBaoWuPanelSkin',
  SHEET,
  print,
  heroes,
  heading({ y: 148, textId: 1003906 /* 宝物 */ }),
  worn('treasures', 4, 8),
  heading({ y: 362, textId: 1003935 /* 宝物属性 */ }),
  valueLines('values', 402),
  list('skills', { y: 546, itemRenderer: () => SkillLine, layout: tile({ cnum: 2, hgap: 8, vgap: 6 }) }),
);

/** The treasures that a hero wears, with their effects. */
export class SingleBaoWuPanel extends skinned(HeroSheet, SingleBaoWuPanelSkin) {
  protected showHero({ heroInfo }: HeroEntry): void {
    // Keeps the gaps: a hero with treasures in positions 1 and 3 shows them in the first and third
    // cells, unlike equipment, which moves up.
    const slots = TREASURE_SLOTS.map((position) => SingleRoleData.instance.getHeroBaowu(heroInfo.heroPid, position));
    // Drops the empty positions, because the calls below need a real treasure.
    const treasures = slots.flatMap((treasure) => treasure ?? []);
    this.treasures.dataProvider = slots;
    this.values.dataProvider = linesOf(sumsOf(treasures.map((treasure) => treasure.getAttributes())));
    // A treasure without a skill adds no line.
    this.skills.dataProvider = treasures.flatMap((treasure) => treasure.getSkill() ?? []);
  }
}
