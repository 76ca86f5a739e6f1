/*
 * Draws the skills tab for one pet: its current skills on the left, newly learnt ones on the
 * right, and the price of learning below. The caller passes a row to show, which swaps it for the
 * player's own pet if there is one and publishes the result in ShenChongData, where the skill
 * cells read quality and locks. Skills and locks arrive as ids or places joined by semicolons.
 * Taps on the buttons and locks send requests and change nothing locally. When ShenChongData
 * reports a change, the tab draws itself again and lights up the changed side.
 */
import { getRewards } from '../../config/formats/rewards';
import { Items } from '../../config/items';
import { ItemDefinition, type ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_SHENCHONG } from '../../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { divider, filledBy, HEADER, page, plusButton, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list, richLabel } from '../../engine/kit';
import { column } from '../../engine/layouts';
import type { List } from '../../engine/list';
import { setProps, skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import { ShopDefinition } from '../../shop/tables';
import { Alert } from '../../widgets/dialogs/Alert';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { ShopUsePanel } from '../../widgets/dialogs/ShopUsePanel';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { costCell, showCost } from '../../widgets/heroes/growth';
import { ShenChongData } from './ShenChongData';
import { ShenChongBaoCEvent, ShenChongSuoEvent, ShenChongXiLEvent } from './ShenChongEvents';
import { ShenChongJNRender, ShenChongJNRender1, type SkillPlace } from './ShenChongJNRender';
import { ShenChongSkillDefinition, type ShenChongVo } from './tables';

/** Top of the paper. It lies below the strips of pets. */
const PAPER_TOP = HEADER + 216;
/**
 * Both lists have this many rows whatever the pet has, because showSkills fills up missing places.
 * The height of a plate is also divided by it, so a change here alters rows and heights together.
 */
const SKILL_PLACES = 5;
/** Height above the skills, and height below them. The plates of the skills share the room between. */
const ABOVE_PLATES = 58;
/**
 * Has to cover the two groups at the bottom: 168 for the buttons and 74 for the stock make 242,
 * which leaves 4 pixels of air under the last plate.
 */
const BELOW_PLATES = 246;
/**
 * Builds a new cell on each call, as a list needs one per row. Both lists get the same height, so
 * the old and the new skill of a place stand side by side.
 */
const plate = <C extends ShenChongJNRender>(Cell: new () => C) =>
  setProps(new Cell(), { height: filledBy(SKILL_PLACES, PAPER_TOP + TABS + ABOVE_PLATES + BELOW_PLATES) });
const plates = { y: ABOVE_PLATES, width: 288, layout: column({ vgap: 8 }) };
/**
 * Shared by the texts for locks and dew, which differ only in their x.
 */
const held = { look: 'onPaper', size: 20, y: 20, width: 180, fit: true } as const;

const ShenChongJNPanelSkin = skin(
  'ShenChongJNPanelSkin',
  SCREEN,
  page(
    { top: PAPER_TOP },
    label('notOwned', { look: 'noteOnPaper', size: 24, centerX: 0, centerY: 0, textId: 1005712 /* 未激活 */ }),
    group(
      'learning',
      { left: 0, right: 0, top: 0, bottom: 0 },
      label('jn1', { look: 'onPaper', x: 16, y: 18, width: 288, align: 'center', textId: 1005704 /* 当前技能 */ }),
      // “洗练所得”
      label('jn2', { look: 'warningOnPaper', x: 312, y: 18, width: 288, align: 'center', textId: 1005705 }),
      list('skills', { x: 16, ...plates, itemRenderer: () => plate(ShenChongJNRender) }),
      list('newSkills', { x: 312, ...plates, itemRenderer: () => plate(ShenChongJNRender1) }),
      group(
        'held',
        { left: 0, right: 0, bottom: 168, height: 74 },
        divider({ y: 0 }),
        image('lock', { x: 18, y: 14, width: 40, height: 40 }),
        richLabel('ownedBooks', { ...held, x: 62 }),
        plusButton('addBtn', { x: 256, y: 12 }),
        image('dew', { x: 314, y: 14, width: 40, height: 40 }),
        label('ownedDew', { ...held, x: 358 }),
        plusButton('buyDew', { x: 552, y: 12 }),
      ),
      group(
        'grpBot',
        { left: 0, right: 0, bottom: 0, height: 168 },
        group('priceGrp', { width: 220, height: 64, y: 10 }, costCell('bg', 'qian', 'cost', {})),
        label('ruleLink', {
          look: 'onPaper',
          size: 20,
          x: 424,
          y: 10,
          width: 160,
          height: 60,
          underline: true,
          align: 'center',
          verticalAlign: 'middle',
          textId: 1005707 /* 洗练说明 */,
        }),
        button('learnBtn', { y: 84, width: 256, height: 68, kind: 'second', textId: 1005703 /* 洗练 */ }),
        button('keepBtn', { x: 332, y: 84, width: 256, height: 68, textId: 1005708 /* 保留 */ }),
      ),
    ),
  ),
);

/** The shop's goods that contain skill dew, and those that contain locks. */
const [DEW_GOODS, LOCK_GOODS] = [900001, 900002];
/** Players are asked before they lose a skill of this grade or better. */
const LEAST_GREAT_GRADE = 7;
const Toasts = { noLocks: 100177 /* 灵锁不足 */, noDew: 100178 /* 洗练露不足 */ } as const;

/**
 * Empty parts are dropped while they are still text, since Number would turn them into 0. So an
 * empty string gives an empty list, but "0;2" keeps its 0, which is a valid place for a lock.
 */
const partsOf = (text: string): number[] => text.split(';').filter(Boolean).map(Number);

/**
 * The tab of a pet's skills. Pets learn new skills at random. The player keeps better ones, and locks those that should
 * stay.
 */
export class ShenChongJNPanel extends skinned(UIPanel, ShenChongJNPanelSkin) {
  /**
   * The pet on show: the player's own record if there is one, otherwise the row that was passed
   * in. Undefined until the first row arrives, so the handlers check it.
   */
  private pet?: ShenChongVo;
  /**
   * What one round of learning costs. Undefined if the pet's row names no price, and then learn
   * does nothing.
   */
  private price?: ItemVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const pets = ShenChongData.instance;
    this.hear(pets, ['jinupdate', 'jinupdate1'], () => this.refresh());
    this.hear(BagData.instance, ['update'], () => this.showStock());
    this.lock.source = `${ItemDefinition.instance.getVo(Items.skillLock).pic}_png`;
    this.dew.source = `${ItemDefinition.instance.getVo(Items.skillDew).pic}_png`;
    this.learnBtn.on(TAP, this.learn, this);
    this.keepBtn.on(TAP, this.keep, this);
    // One listener serves all rows. It finds the cell around the tapped part, and goes on only if
    // that part is the lock image itself, so taps on the rest of a plate do nothing.
    this.skills.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, ShenChongJNRender);
      if (cell && target === cell.lock) this.turnLock(cell.data[0]);
    });
    this.ruleLink.on(TAP, () => RulePanel.instance.show(1005749 /* 洗练会… */, 12, getLanguage(1005707 /* 洗练说… */)));
    this.addBtn.on(TAP, () => sell(LOCK_GOODS));
    this.buyDew.on(TAP, () => sell(DEW_GOODS));
    this.qian.on(TAP, () => ShowRewardPanel.instance.show(this.price));
  }

  /**
   * Also runs again from refresh with the pet already on show. The pet is looked up anew by its
   * itemId each time, so a row from before the player owned it turns into the owned record.
   */
  override show(row: ShenChongVo | undefined): void {
    super.show();
    if (!row) return;
    const pets = ShenChongData.instance;
    const held = pets.getShenchong(row.itemId);
    const pet = held ?? row;
    // Must come before the lists are filled and the stock is shown. The cells take quality and
    // lockInfo from shenVo, and showStock counts the locks of this.pet, so a later assignment
    // would draw them for the pet shown before.
    this.pet = pets.shenVo = pet;
    this.notOwned.visible = !held;
    this.learning.visible = !!held;
    showSkills(this.skills, pet.skillInfo);
    showSkills(this.newSkills, pet.newSkillInfo);
    // A pet has one price here, so only the first entry counts.
    [this.price] = getRewards(pet.succinct) as ItemVo[];
    if (this.price) showCost(this.price, [this.bg, this.qian, this.cost], false, this.learnBtn);
    this.showStock();
    // If no new skills wait, there is only one button, in the middle.
    const waits = !!pet.newSkillInfo;
    this.keepBtn.visible = waits;
    // With two buttons, learnBtn covers 28 to 284 and keepBtn 332 to 588. The middle of that is
    // 308, which is also the middle of learnBtn alone at 180. The price below moves by the same
    // 152 pixels, from 212 to 60.
    this.learnBtn.x = waits ? 28 : 180;
    this.priceGrp.x = waits ? 60 : 212;
  }

  /** Shows how many locks and how much skill dew the player has. */
  private showStock(): void {
    // The local locks is the number of lock items in the bag, whereas this.locks lists the places
    // locked on this pet. The two are compared because each locked place needs one item.
    const [locks, dew] = [Items.skillLock, Items.skillDew].map((id) => BagData.instance.getCount(id));
    this.ownedBooks.runs = [
      { text: `${ItemDefinition.instance.getVo(Items.skillLock).name}：` },
      ...AutoUtil.getCountStr(locks, this.locks.length, true, '#b3261a'),
    ];
    this.ownedDew.text = `${ItemDefinition.instance.getVo(Items.skillDew).name}：${dew}`;
  }

  /** Called when the skills of a pet have changed. */
  private refresh(): void {
    // A jinType of 1 means that the new skills changed, and any other value except 0 means the
    // current ones. The lists are filled first, and the light is left out if the change belongs to
    // a different pet from the one on show.
    const { shenchId, jinType } = ShenChongData.instance;
    this.show(this.pet);
    if (shenchId !== this.pet?.itemId || !jinType) return;
    for (const cell of (jinType === 1 ? this.newSkills : this.skills).cellsOf(ShenChongJNRender)) cell.show();
  }

  /**
   * Locked places, counted from 0. Read from the pet's text on each use, so it can't lag behind
   * the record; empty if there is no pet.
   */
  private get locks(): number[] {
    return partsOf(this.pet?.lockInfo ?? '');
  }

  /**
   * Checks the dew first and then the locks, and opens the shop for the first one that is short.
   * Learning needs as many lock items as there are locked places. Only when both suffice is the
   * request prepared.
   */
  private learn(): void {
    const { pet, price, locks } = this;
    if (!pet || !price) return;
    const bag = BagData.instance;
    if (bag.getCount(price.itemId) < price.num) {
      sell(DEW_GOODS);
      ErrorCode.addCode(Toasts.noDew);
    } else if (bag.getCount(Items.skillLock) < locks.length) {
      ErrorCode.addCode(Toasts.noLocks);
      sell(LOCK_GOODS);
    } else {
      // Learning again replaces the skills that still wait, so the loss is judged on those and not
      // on the current ones. With new skills "11;12;13" and locks on 0 and 2, kept is [11, 13], so
      // the player is asked if 12 is great. If none wait, the list is empty and no question
      // appears.
      const offered = partsOf(pet.newSkillInfo);
      const kept = locks.map((place) => offered[place]);
      const losesGreat = offered.some((skill) => isGreat(skill) && !kept.includes(skill));
      ask(losesGreat, 1005746 /* 洗练所得中有七级… */, new ShenChongXiLEvent({ pid: pet.itemId }));
    }
  }

  /**
   * Here the current skills are the ones at stake, because the new ones take their place. A great
   * skill passes without a question only if it is among the locked ones and the new set has the
   * same skill in the same place.
   */
  private keep(): void {
    if (!this.pet) return;
    const { itemId, skillInfo, newSkillInfo } = this.pet;
    const [skills, offered] = [skillInfo, newSkillInfo].map(partsOf);
    const kept = this.locks.map((place) => skills[place]);
    const losesGreat = skills.some(
      (skill, place) => isGreat(skill) && (!kept.includes(skill) || offered[place] !== skill),
    );
    ask(losesGreat, 1005762 /* 当前技能中有七级… */, new ShenChongBaoCEvent({ pid: itemId }));
  }

  /**
   * Works out the complete new set of locks, because the request replaces the old one. The pet's
   * own lockInfo isn't touched here.
   */
  private turnLock(place: number): void {
    const { pet, locks } = this;
    if (!pet) return;
    const isLocked = locks.includes(place);
    // At least one place has to stay open, or learning could change nothing. With a skill_num of
    // 4, three locks are accepted and a fourth is refused. Taking a lock off skips this check.
    if (!isLocked && locks.length >= pet.skill_num - 1) ErrorCode.addCode(Codes.tooManyLocks);
    else {
      // Locked places 0 and 2 become [0] after a tap on 2, and [0, 2, 3] after a tap on 3.
      const id = isLocked ? locks.filter((other) => other !== place) : [...locks, place];
      MvcEventDispatcher.dispatch(UI_ID_SHENCHONG, new ShenChongSuoEvent({ shid: pet.itemId, id }));
    }
  }
}

/**
 * Compares the level column of the skill table, not the colour grade that the cells work out from
 * it. The id must exist in the table.
 */
const isGreat = (skill: number): boolean => ShenChongSkillDefinition.instance.getVo(skill).level >= LEAST_GREAT_GRADE;

/**
 * Turns the text into one pair of place and skill for each row. An id of 0 or a missing id leaves
 * the place empty: "12;0;15" fills places 0 and 2, and the cells show places 1, 3 and 4 as empty.
 */
function showSkills(list: List, skills: string): void {
  const ids = partsOf(skills);
  list.dataProvider = Array.from(
    { length: SKILL_PLACES },
    (_, k): SkillPlace => [k, ids[k] ? ShenChongSkillDefinition.instance.getVo(ids[k]) : undefined],
  );
}

const sell = (goods: number): void => ShopUsePanel.instance.show(ShopDefinition.instance.getVo(goods));

/** Sends a request. If a good skill would be lost, asks the player first. */
function ask(isLoss: boolean, question: number, event: MvcEvent): void {
  // The event was built before the question, so a later confirmation still concerns the pet that
  // was on show at the tap.
  const send = () => MvcEventDispatcher.dispatch(UI_ID_SHENCHONG, event);
  if (isLoss) Alert.instance.show(getLanguage(question), send);
  else send();
}
