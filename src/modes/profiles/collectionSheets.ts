/*
 * Shows weapons, beasts, pets and formations of the open profile, with what they add to the
 * player's attributes. Each sheet's `update` starts from the profile in `SingleRoleData`; most of
 * them put the player's levels onto rows of the game's tables and add up the results. What is
 * selected also lives in `SingleRoleData`, where the cells read it for themselves. So a tap first
 * stores the new selection and then redraws or marks the cells. The helpers at the top for adding
 * and rounding attributes serve several sheets.
 */
import { type Attribute, addAtt, getAttributesArray, getOneAttributes } from '../../config/formats/attributes';
import { MAIN } from '../../config/growth';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage, levelText } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { card, cards, heading, lacquer, scrollList } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, list } from '../../engine/kit';
import { row, tile } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { beastName, faceOf, skillGain } from '../../growth/beasts/beastArt';
import { BEASTS, OWN } from '../../growth/beasts/rules';
import { ShengShDefinition, ShengShSkillDefinition } from '../../growth/beasts/tables';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import { ShenChongDefinition, type ShenChongVo } from '../../growth/pets/tables';
import { ShenBingDefinition, type ShenBingVo } from '../../growth/weapons/tables';
import { STEPS_OF_TIER } from '../../player/lineUp/rules';
import { TacticalDefinition, type TacticalVo } from '../../player/lineUp/tables';
import { frameOf, ownGlow, showGlow, tint } from '../../widgets/goods/itemCells';
import { SingleRoleData } from './SingleRoleData';
import type { ArmsInfo } from './SingleRoleVo';
import { type Line, lineOf, linesOf, print, profileStrip, SHEET, Sheet, valueLines } from './sheet';

// Tabs of a profile that show everything besides heroes.

const isMain = ([key]: Attribute): boolean => MAIN.some((main) => main === key);
/**
 * Merges entries with the same key, so 5 and 4 under one key become a single 9. It collects into a
 * new list and hands over copies of the pairs, so the caller's pairs are not the ones being added
 * to.
 */
const sumOf = (attributes: Attribute[]): Attribute[] =>
  attributes.reduce<Attribute[]>((sums, [key, value]) => addAtt(sums, [key, value]), []);
/**
 * Rounds down, and therefore belongs after the adding: 1.6 and 1.6 add up to 3.2 and show as 3,
 * while rounding each first would give 2.
 */
const whole = (attributes: Attribute[]): Attribute[] =>
  attributes.map(([key, value]): Attribute => [key, Math.floor(value)]);
/**
 * For parts that are only looked at, so that they don't take touches.
 */
const still = { touchEnabled: false } as const;

/** The weapon that belongs to an entry of the profile. */
const weaponOf = ({ armsid, enhanceLv, refiningLv, starLv }: ArmsInfo): ShenBingVo =>
  Object.assign(ShenBingDefinition.instance.getVo(armsid), {
    activeSet: 1,
    enhanceInfo: enhanceLv,
    refiningInfo: refiningLv,
    starLv,
  });

const SingleShBRenderSkin = skin(
  'SingleShBRenderSkin',
  { width: 104, height: 130, touchChildren: false },
  image('bg', { x: 7, y: 5, width: 90, height: 90 }),
  image('pic', { x: 7, y: 5, width: 90, height: 90 }),
  image({ source: 'kit_json.star', x: 11, y: 9, width: 20, height: 20 }),
  label('star', { look: 'count', size: 18, x: 32, y: 8 }),
  label('refined', { look: 'gain', size: 18, x: 12, y: 70 }),
  label('count', { look: 'count', size: 18, x: 40, y: 69, width: 52, align: 'right', fit: true }),
  label('nameLb', { look: 'count', x: 2, y: 103, width: 100, align: 'center', fit: true }),
  image('select', { source: 'kit_json.selected', x: 1, y: -1, width: 102, height: 102, visible: false }),
);

/** A divine weapon with its three levels: enhancing, refining and stars. */
class SingleShBRender extends skinned(ListRenderer<ShenBingVo>, SingleShBRenderSkin) {
  protected refresh(): void {
    const { name, quality, pic, enhanceInfo, refiningInfo, starLv } = this.data;
    this.bg.source = frameOf(quality);
    this.pic.source = `${pic}_png`;
    this.count.text = `+${enhanceInfo}`;
    this.refined.text = refiningInfo;
    this.star.text = starLv;
    this.nameLb.text = name;
    tint(this.nameLb, quality);
  }
  /**
   * Takes the id of the chosen weapon, not its place in the strip, and changes nothing but the
   * selection frame.
   */
  mark(chosen: number): void {
    this.select.visible = this.data.id === chosen;
  }
}

const SingleShBPanelSkin = skin(
  'SingleShBPanelSkin',
  SHEET,
  print,
  profileStrip('weapons', { itemRenderer: () => SingleShBRender }),
  heading({ y: 148, textId: 1003922 /* 神兵属性 */ }),
  valueLines('values', 188),
  heading({ y: 330, textId: 1003923 /* 全部神兵 */ }),
  valueLines('totals', 370),
  label('nothing', { look: 'noteOnPaper', y: 230, width: 584, align: 'center', textId: 1003930 /* 还没有唤醒神兵 */ }),
);

/** All divine weapons, with details of the selected one. */
export class SingleShBPanel extends skinned(Sheet, SingleShBPanelSkin) {
  /**
   * Weapons of the open profile. `update` builds them, and `refresh` looks up the selected one
   * here, so a new choice needs no new calculation of the totals.
   */
  private all: ShenBingVo[] = [];

  protected override childrenCreated(): void {
    // `refresh` finds the weapon by `anniuNum`, so that has to hold the new id by the time the
    // strip reports a choice.
    this.weapons.on('choose', () => this.refresh());
  }

  update(): void {
    this.all = (SingleRoleData.instance.fristVo?.armsInfos ?? []).map(weaponOf);
    this.weapons.fill(this.all);
    const sums = sumOf(this.all.flatMap((weapon) => weapon.getAttributes()));
    // Takes the main attributes in the order of `MAIN` and puts 0 where no weapon adds any. The
    // block of totals thus keeps the same first lines for each player, even one without weapons.
    // Other attributes follow only if a weapon has them.
    const main = MAIN.map((key): Attribute => [key, sums.find(([attribute]) => attribute === key)?.[1] ?? 0]);
    this.totals.dataProvider = [
      ...whole(main).map((pair) => lineOf(pair, '+')),
      ...linesOf(whole(sums.filter((pair) => !isMain(pair))), '+'),
    ];
    this.refresh();
  }

  private refresh(): void {
    // Nothing is found if the profile has no weapons or the stored id belongs to none of them.
    // Both lists below then stay empty.
    const weapon = this.all.find(({ id }) => id === SingleRoleData.instance.anniuNum);
    const main = sumOf(weapon?.getAttributes().filter(isMain) ?? []);
    // Main attributes are left out here, since the line above already takes them from the weapon's
    // own attributes. The special values are shown without rounding.
    const special = sumOf(getAttributesArray(weapon?.special_effect).filter((pair) => !isMain(pair)));
    this.values.dataProvider = [...linesOf(whole(main), '+'), ...linesOf(special, '+')];
    // Without a selected weapon there are no main attributes, so their absence brings up the note
    // in place of the values.
    this.nothing.visible = main.length === 0;
  }
}

/**
 * Places of a beast's books, counted from 0 as `getSkill` expects them.
 */
const BOOKS = [0, 1, 2, 3, 4, 5];

const SingleSkillRenderSkin = skin(
  'SingleSkillRenderSkin',
  { width: 140, height: 152, touchChildren: false },
  card('bg'),
  image({ source: 'ui_json.ui_56', x: 20, y: 10, width: 100, height: 100 }),
  image('pic', { x: 20, y: 10, width: 100, height: 100 }),
  image('lock', { source: 'kit_json.lock', x: 50, y: 42, width: 40, height: 40 }),
  label('nameLb', { look: 'onPaper', size: 20, x: 6, y: 117, width: 128, align: 'center', fit: true }),
);

/** One of the four beasts. */
class SingleSkillRender extends skinned(ListRenderer<number>, SingleSkillRenderSkin) {
  protected refresh(): void {
    // Level 0 stands for a beast that the player doesn't have. Its picture is dimmed, the lock
    // appears and the name goes without a level.
    const level = SingleRoleData.instance.getSkill(this.data, 1);
    this.pic.source = faceOf(this.data, level > 0);
    this.pic.alpha = level > 0 ? 1 : 0.5;
    this.lock.visible = level <= 0;
    this.nameLb.text = beastName(this.data) + (level > 0 ? ` +${level}` : '');
    this.mark();
  }
  /**
   * Kept apart from `refresh` so that a new choice can recolour the cells without filling them
   * again. Being chosen outranks being open, so beast 1 is highlighted at the start even at level
   * 0.
   */
  mark(): void {
    const { skillAniu } = SingleRoleData.instance;
    const isOpen = SingleRoleData.instance.getSkill(this.data, 1) > 0;
    this.bg.source = this.data === skillAniu ? cards.chosen : isOpen ? cards.open : cards.done;
  }
}

const SingleBookRenderSkin = skin(
  'SingleBookRenderSkin',
  { width: 288, height: 78, ...still, touchChildren: false },
  card('ground'),
  image('frame', { source: 'ui_json.ui_50', x: 8, y: 6, width: 64, height: 64 }),
  image('pic', { x: 8, y: 6, width: 64, height: 64 }),
  label('nameLb', { look: 'onPaper', x: 84, y: 10, width: 194, fit: true }),
  label('lb', { look: 'noteOnPaper', x: 84, y: 42, width: 194, fit: true }),
);

/** A book of a beast, or a free place for one. */
class SingleBookRender extends skinned(ListRenderer<number>, SingleBookRenderSkin) {
  protected refresh(): void {
    const { skillAniu } = SingleRoleData.instance;
    const book = ShengShSkillDefinition.instance.find(SingleRoleData.instance.getSkill(skillAniu, 3, this.data));
    this.ground.source = book ? cards.open : cards.done;
    this.frame.source = book ? frameOf(book.quality) : 'ui_json.ui_50';
    this.pic.source = book ? `${book.hit_eff}_png` : '3_json.3_20';
    this.nameLb.text = book?.name;
    this.lb.text = book && skillGain(book);
  }
}

const SingleRolePanelSkin = skin(
  'SingleRolePanelSkin',
  SHEET,
  list('beasts', { itemRenderer: () => SingleSkillRender, layout: row({ hgap: 8 }) }),
  lacquer({ x: 0, width: 584, y: 162, height: 212 }),
  image('light', { source: '227_json.jade', x: 8, y: 170, width: 568, height: 196, ...still }),
  image({ source: 'ui_json.ui_56', x: 40, y: 182, width: 172, height: 172, ...still }),
  image('face', { x: 40, y: 182, width: 172, height: 172, ...still }),
  label('title', { look: 'heading', x: 260, y: 188, width: 304, fit: true }),
  image('pic', { x: 260, y: 238, width: 84, height: 84, ...still }),
  label('nameLb', { look: 'body', x: 358, y: 240, width: 206, fit: true }),
  label('lv', { look: 'gain', size: 20, x: 358, y: 274, width: 206, fit: true }),
  label('lb0', { look: 'note', x: 358, y: 304, width: 206, fit: true }),
  heading({ y: 384, textId: 1003959 /* 兽魂技能 */ }),
  list('books', { y: 424, itemRenderer: () => SingleBookRender, layout: tile({ cnum: 2, hgap: 8, vgap: 6 }) }),
);

/** The four beasts. For the selected one, it shows its own skill and its books. */
export class SingleRolePanel extends skinned(Sheet, SingleRolePanelSkin) {
  protected override childrenCreated(): void {
    this.beasts.on(TAP, ({ target }: Touch) => {
      // A tap beside the cells finds none, and `beast` is undefined.
      const beast = closest(target, SingleSkillRender)?.data;
      const players = SingleRoleData.instance;
      // A beast at level 0 can't be selected by a tap, and tapping the present one again causes no
      // redraw.
      if (!beast || beast === players.skillAniu || players.getSkill(beast, 1) <= 0) return;
      players.skillAniu = beast;
      this.refresh();
    });
  }

  update(): void {
    // Each profile starts with beast 1, whatever its level. This has to come before the list is
    // filled, because the cells compare themselves with `skillAniu`.
    SingleRoleData.instance.skillAniu = 1;
    this.beasts.dataProvider = BEASTS;
    this.refresh();
  }

  private refresh(): void {
    const players = SingleRoleData.instance;
    const beast = players.skillAniu;
    const [level, skill] = [players.getSkill(beast, 1), players.getSkill(beast, 2)];
    // The strip of beasts is not filled again after a tap, so its cells are told to renew their
    // grounds.
    for (const cell of this.beasts.cellsOf(SingleSkillRender)) cell.mark();
    this.face.source = faceOf(beast, level > 0);
    this.title.text = getLanguage(1003958 /* {0}之力 */, beastName(beast));
    const ownSkill = ShengShSkillDefinition.instance.getVo1(beast, OWN);
    // The picture's name ends in 1 for a learned skill and in 2 otherwise: a `hit_eff` of 70 gives
    // `701_png` or `702_png`.
    this.pic.source = ownSkill && `${ownSkill.hit_eff}${skill > 0 ? 1 : 2}_png`;
    this.nameLb.text = ownSkill?.name;
    // A skill at level 0 is shown with level 1.
    this.lv.text = skill || 1;
    // The value defaults to 0, and the line stays empty if the beast has level 0 or no attribute
    // comes out of its row.
    const [key, value = 0] = getOneAttributes(ShengShDefinition.instance.find(level)?.att);
    this.lb0.text = level > 0 && key ? `${AttributeDefinition.instance.getName(key)} +${value}` : '';
    // The places are the same for each beast. The cells look up the books through `skillAniu`, so
    // the selection must already be stored here.
    this.books.dataProvider = BOOKS;
  }
}

const SingleRoleNumRender1Skin = skin(
  'SingleRoleNumRender1Skin',
  { width: 116, height: 52, touchChildren: false },
  button('btn', { kind: 'word', width: 116, height: 52 }),
);

/** A button for a group of pets. */
class SingleRoleNumRender1 extends skinned(ListRenderer<[group: number, name: string]>, SingleRoleNumRender1Skin) {
  protected refresh(): void {
    this.btn.text = this.data[1];
    // The mark is set only while the cell is being filled. That is why the panel fills the list of
    // groups again after another group is chosen.
    this.btn.selected = this.data[0] === SingleRoleData.instance.shenanNiu;
  }
}

const SingleShenChRenderSkin = skin(
  'SingleShenChRenderSkin',
  { width: 140, height: 146, touchChildren: false },
  card('ground'),
  image('bg', { x: 26, y: 10, width: 88, height: 88 }),
  image('pic', { x: 26, y: 10, width: 88, height: 88 }),
  label('lv0', { look: 'gain', size: 18, x: 32, y: 13 }),
  label('lv', { look: 'count', size: 18, x: 32, y: 72, width: 76, align: 'right', fit: true }),
  label('nameLb', { look: 'onPaper', size: 20, x: 6, y: 110, width: 128, align: 'center', fit: true }),
);

/** A pet of the selected group. Its place counts from 1. */
class SingleShenChRender extends skinned(
  ListRenderer<[place: number, row: ShenChongVo, own?: ShenChongVo]>,
  SingleShenChRenderSkin,
) {
  protected refresh(): void {
    // Picture and quality come from the table's row, so a pet that the player lacks can be drawn
    // too. Name, level and enhancement come from `held`, which is undefined for such a pet.
    const [, { quality, pic }, held] = this.data;
    this.bg.source = frameOf(quality);
    this.pic.source = `${pic}_png`;
    this.pic.alpha = held ? 1 : 0.45;
    this.nameLb.text = held ? held.name : getLanguage(1005712 /* 未激活 */);
    if (held) tint(this.nameLb, quality);
    else this.nameLb.color = '#8f7f68';
    this.lv0.text = held ? `+${held.enhance}` : '';
    this.lv.text = held ? levelText(held.level) : '';
    showGlow(this, { ...ownGlow, x: 70, y: 54, index: 3 }, held ? quality : 0);
    this.mark();
  }
  /**
   * Also called alone after a tap, when only the selection has changed. The chosen place is
   * highlighted whether or not the player has the pet.
   */
  mark(): void {
    const [place, , held] = this.data;
    const isChosen = place === SingleRoleData.instance.shenanNiu1;
    this.ground.source = isChosen ? cards.chosen : held ? cards.open : cards.done;
  }
}

const SingleShenChPanelSkin = skin(
  'SingleShenChPanelSkin',
  SHEET,
  print,
  lacquer({ x: 0, y: 0, width: 584, height: 64 }),
  scrollList('bar', 'groups', {
    x: 8,
    y: 6,
    width: 568,
    height: 52,
    itemRenderer: () => SingleRoleNumRender1,
    layout: row({ hgap: 0 }),
  }),
  scrollList('petBar', 'pets', {
    y: 76,
    width: 584,
    height: 150,
    itemRenderer: () => SingleShenChRender,
    layout: tile({ cnum: 4, hgap: 8, vgap: 8 }),
  }),
  heading({ y: 240, textId: 1003949 /* 收集 */ }),
  label('lb0', { look: 'onPaper', size: 20, x: 4, y: 282, width: 280, align: 'center', fit: true }),
  label('lb1', { look: 'onPaper', size: 20, x: 300, y: 282, width: 280, align: 'center', fit: true }),
  heading({ y: 322, textId: 1003950 /* 灵宠总属性 */ }),
  valueLines('values', 362),
);

/** The player's pets by group, and what all of them add together. */
export class SingleShenChPanel extends skinned(Sheet, SingleShenChPanelSkin) {
  /**
   * All pets of the profile, from every group. `update` fills it once for each profile, and
   * `refresh` picks out those of the selected group.
   */
  private held: ShenChongVo[] = [];

  protected override childrenCreated(): void {
    this.bar.bars = false;
    this.groups.on(TAP, ({ target }: Touch) => {
      const group = closest(target, SingleRoleNumRender1)?.data[0];
      // Compares with undefined rather than testing for truth, so a group numbered 0 would still
      // count as a hit. Places start at 1, so the handler below can use the shorter test.
      if (group === undefined || group === SingleRoleData.instance.shenanNiu) return;
      // The chosen place is left as it is, so after the third pet of one group the third place of
      // the next is highlighted, if there is one.
      SingleRoleData.instance.shenanNiu = group;
      this.refresh();
    });
    this.pets.on(TAP, ({ target }: Touch) => {
      const place = closest(target, SingleShenChRender)?.data[0];
      if (!place) return;
      SingleRoleData.instance.shenanNiu1 = place;
      // Selecting a pet changes only the grounds, so the cells are marked and the list is not
      // filled again.
      for (const cell of this.pets.cellsOf(SingleShenChRender)) cell.mark();
    });
  }

  update(): void {
    const table = ShenChongDefinition.instance;
    const players = SingleRoleData.instance;
    const groups = table.getGroup();
    // Everything but `petId` is copied onto the pet from the table under the same names. Fields of
    // `PetInfo` therefore have to be named like those that cells and calculations read, such as
    // `level` and `enhance`.
    this.held = (players.fristVo?.petInfos ?? []).map(({ petId, ...growth }) =>
      Object.assign(table.getVo(petId), growth),
    );
    // Starts with the first group of the table and its first pet. This must be set before
    // `refresh`, which fills the list for `shenanNiu`.
    assign(players, { shenanNiu: groups[0]?.[0] ?? 1, shenanNiu1: 1 });
    const pets = ShenChongData.instance;
    // The profile's pets are passed along with each single one, so the gains don't have to come
    // from the pets of the player who is looking.
    const gains = this.held.map((pet) => pets.getZdl(pet, this.held));
    // Adds up the lists at 0 and 1 of the gains separately over all pets and shows them one after
    // the other. An attribute that occurs in both therefore gets two lines.
    this.values.dataProvider = [0, 1].flatMap((k) => linesOf(sumOf(gains.flatMap((all) => all[k]))));
    this.lb0.text = getLanguage(1005716 /* 已集齐{0}/{… */, pets.getNum(this.held), groups.length);
    this.lb1.text = getLanguage(1005717 /* 已拥有{0}/{… */, this.held.length, table.rows.length);
    this.refresh();
  }

  private refresh(): void {
    const table = ShenChongDefinition.instance;
    this.groups.dataProvider = table.getGroup();
    // Lists the whole group from the table, not just the pets in hand. Each entry has its place
    // from 1, the table's row, and the player's own pet with the same `itemId`, or undefined if
    // there is none.
    this.pets.dataProvider = table
      .getType(SingleRoleData.instance.shenanNiu)
      .map((pet, k) => [k + 1, pet, this.held.find(({ itemId }) => itemId === pet.itemId)]);
  }
}

const SingleZhFRenderSkin = skin(
  'SingleZhFRenderSkin',
  { width: 189, height: 84, ...still, touchChildren: false },
  card('ground'),
  image('pic', { x: 8, y: 10, width: 62, height: 62 }),
  label('nameLb', { look: 'onPaper', x: 76, y: 12, width: 105, fit: true }),
  label('lv', { look: 'noteOnPaper', x: 76, y: 46, width: 105, fit: true }),
);

/** A formation. The one in use is highlighted. */
class SingleZhFRender extends skinned(ListRenderer<[formation: TacticalVo, isUsed: boolean]>, SingleZhFRenderSkin) {
  protected refresh(): void {
    // The formation in use is highlighted whatever its level. The others look open from level 1
    // on.
    const [{ pic, name, level }, isUsed] = this.data;
    this.ground.source = isUsed ? cards.chosen : level > 0 ? cards.open : cards.done;
    this.pic.source = `${pic}_png`;
    // Names can hold `[br]` marks for a line break, which are cut out for this one-line label.
    this.nameLb.text = name.replaceAll('[br]', '');
    // One running level is split into tier and step. If a tier had 10 steps, level 23 would read
    // as tier 2, step 3.
    this.lv.text =
      // “{0}阶{1}级” “未学会”
      level > 0 ? getLanguage(1003927, Math.floor(level / STEPS_OF_TIER), level % STEPS_OF_TIER) : getLanguage(1003931);
  }
}

const SingleZhFPanelSkin = skin(
  'SingleZhFPanelSkin',
  SHEET,
  print,
  heading({ y: 0, textId: 1003964 /* 阵法 */ }),
  scrollList('bar', 'formations', {
    y: 40,
    width: 584,
    height: 360,
    itemRenderer: () => SingleZhFRender,
    layout: tile({ cnum: 3, hgap: 8, vgap: 6 }),
  }),
  heading({ y: 410, textId: 1003925 /* 阵法总属性 */ }),
  valueLines('values', 450),
);

/** All formations of the player, with their effects. */
export class SingleZhFPanel extends skinned(Sheet, SingleZhFPanelSkin) {
  update(): void {
    // With `[2, 30, 12]`, formation 2 is in use, formation 1 has level 30 and formation 2 has
    // level 12. Without any data `used` is 0 and the list is empty.
    const [used = 0, ...levels] = SingleRoleData.instance.fristVo?.formationLv ?? [];
    // The position in `levels` counts from 0 and the ids of formations from 1, hence the `k + 1`.
    const formations = levels.map((level, k) => Object.assign(TacticalDefinition.instance.getVo(k + 1), { level }));
    this.formations.dataProvider = formations.map((formation) => [formation, formation.id === used]);
    // The effects in the table are multiplied by the level, so an effect of 20 counts 240 at level
    // 12 and nothing at level 0.
    const manifold = (effect: string, level: number): Attribute[] =>
      getAttributesArray(effect).map(([key, value]) => [key, value * level]);
    // If no formation is given as in use, formation 1 stands in for it. No cell is highlighted
    // then, as that test uses `used` itself.
    const chosen = formations.find(({ id }) => id === (used || 1));
    // The special effect counts only for this one formation, and only once it is learned. The
    // plain effects of all formations are added together below, where only main attributes are
    // kept.
    const special = chosen && chosen.level > 0 ? sumOf(manifold(chosen.special_effect, chosen.level)) : [];
    this.values.dataProvider = [
      ...linesOf(sumOf(formations.flatMap(({ effect, level }) => manifold(effect, level))).filter(isMain), '+'),
      ...linesOf(special, '+').map(([name, value]): Line => [name, `${value} ${getLanguage(1003926 /* 本阵 */)}`]),
    ];
  }
}
