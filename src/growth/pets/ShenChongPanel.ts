/*
 * Shows a pet on its meadow, with a paper that tells what the next step gives and costs. A base
 * class draws the pet, its name and its power, and handles the button; its two subclasses supply
 * the rest, one for activation and levels, the other for cultivation. On each show the base looks
 * up the player's own pet, calls refresh for a Step and lays that out with offer. A tap on the
 * button leads to act, which checks the step again and sends a request or shows a message.
 */
import { type Attribute, getAttributesArray } from '../../config/formats/attributes';
import { getRewards } from '../../config/formats/rewards';
import { Guides } from '../../config/guides';
import { AttributeDefinition, powerOf } from '../../config/tables/AttributeDefinition';
import type { ItemVo } from '../../config/tables/ItemDefinition';
import { UI_ID_SHENCHONG } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage, levelText } from '../../core/text/LanguageManager';
import { signButton } from '../../core/ui/SignButton';
import {
  filling,
  HEADER,
  MARGIN,
  paper,
  paperInner,
  powerWell,
  redDot,
  SCREEN,
  share,
  stageName,
  TABS,
  well,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { powerText } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { TAP } from '../../engine/component';
import { button, group, label } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { bundle, each, type SkinNode, skin, skinned } from '../../engine/skin';
import { GetFromPanel } from '../../widgets/dialogs/GetFromPanel';
import { type ItemRecord, tint } from '../../widgets/goods/itemCells';
import { affords } from '../../widgets/goods/owned';
import { costCell, showCost, valueBox } from '../../widgets/heroes/growth';
import { RollingNumber } from '../../widgets/RollingNumber';
import { STEPS_OF_SHAPE } from './rules';
import { PetSteps, ShenChongData } from './ShenChongData';
import { ShenChongJHEvent, ShenChongLvEvent, ShenChongPYEvent } from './ShenChongEvents';
import { ShenChongMinPanel } from './ShenChongMinPanel';
import { ShenChongDefinition, ShenChongLvDefinition, ShenChongPeiYuDefinition, type ShenChongVo } from './tables';

/**
 * Enters STAND_BOTTOM as well, so a higher paper also lifts the meadow and the buttons of the
 * module.
 */
const PAPER_HEIGHT = 268;
/** Height of everything below the pet: the paper and the tabs. */
export const STAND_BOTTOM = TABS + PAPER_HEIGHT;
/** Height of the meadow on the lowest screen, and place and scale of the pet there. */
const MEADOW_HEIGHT = 580;
/**
 * Where the pet stands within the meadow, which is 640 wide, so x is the middle.
 */
const FEET = { x: 320, y: 522 };
const PET_SCALE = 0.48;
/** Pixels by which the pet moves down if the meadow is twice as high as `MEADOW_HEIGHT`. The pet looks nearer then. */
const NEARER_Y = 150;

/**
 * Left edges of two equal columns. The values, the price and its texts all start from these.
 */
const columns = [0, 1].map((k) => MARGIN + share(2, k).x);
const PRICE_Y = 176;
const middle = { align: 'center', fit: true } as const;

/** The pet on its meadow, with name, level and power. The paper below shows what the next step gives and costs. */
const training = <const C extends readonly SkinNode<any>[]>(...lines: C) =>
  bundle(
    group(
      'grpMid',
      { left: 0, right: 0, top: HEADER - 16, bottom: STAND_BOTTOM },
      group('meadow', { left: 0, right: 0, centerY: 0, height: MEADOW_HEIGHT, touchChildren: false }),
    ),
    stageName('nameLb', { y: 312 }),
    well(
      'levelBg',
      { x: 240, y: 354, width: 160, height: 32, touchEnabled: false },
      label('level', { look: 'note', ...filling() }),
      label('notOwned', { look: 'note', ...filling() }),
    ),
    group(
      'grpBot',
      { left: 0, right: 0, bottom: TABS, height: PAPER_HEIGHT + 68 },
      powerWell('zdl', { ground: 'zdlGroup', x: 226, y: 10 }),
      paper({ bottom: 0, height: PAPER_HEIGHT }),
      group(
        'lines',
        { left: 0, right: 0, bottom: 0, height: PAPER_HEIGHT },
        ...lines,
        group(
          'price',
          { width: 640, height: PAPER_HEIGHT },
          costCell('bg', 'pic', 'count', {
            x: columns[0],
            y: PRICE_Y,
            size: 76,
            countAt: { x: 90, y: 36, width: 180 },
          }),
          label('lb2', { look: 'noteOnPaper', x: columns[0] + 90, y: PRICE_Y + 8, textId: 1005726 /* 所需 */ }),
          label('tooYoung', {
            look: 'warningOnPaper',
            size: 20,
            x: columns[0] + 176,
            y: PRICE_Y + 8,
            width: 170,
            fit: true,
          }),
          button('raiseBtn', { x: 384, y: PRICE_Y + 4, width: 228, height: 70 }, redDot('note')),
        ),
        label('finished', { look: 'noteOnPaper', size: 24, left: 32, right: 32, y: PRICE_Y + 24, ...middle }),
      ),
    ),
  );

/** The power of a pet. */
export const zdlOf = (pet: ShenChongVo): number => Math.floor(powerOf(ShenChongData.instance.getZdl(pet).flat()));

/**
 * What a tab tells the base class about the next step, so that offer can draw price and button
 * without knowing which tab it serves.
 */
interface Step {
  /** Id of the text on the button. */
  word: number;
  hasNote: boolean;
  /** The price. Undefined after the last step. */
  cost?: ItemRecord;
  /** Whether the pet has to reach a higher level before this step. */
  isEarly?: boolean;
}

/** Base of the tabs for levels and for cultivation. */
abstract class ShenChongPanel extends skinned(UIPanel, skin('ShenChongPanelSkin', SCREEN, training())) {
  /**
   * The pet on show and whether the player has it. show sets both before it calls refresh, and the
   * subclasses rely on that.
   */
  protected ShenchongVo?: ShenChongVo;
  protected isOwn = false;
  /**
   * The price last offered. act tests it and a tap on its picture uses it, so both refer to what
   * the player sees.
   */
  protected cost?: ItemRecord;
  private power!: RollingNumber;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.power = new RollingNumber(this.zdl, (value) => powerText(value));
    this.raiseBtn.on(TAP, () => this.ShenchongVo && this.act(this.ShenchongVo));
    // The picture leads to the ways to get the item. A guide of "0" is text and so counts as true,
    // which is why it is excluded by name.
    this.pic.on(TAP, () => {
      const { guide, name } = (this.cost ?? {}) as Partial<ItemVo>;
      if (guide && guide !== '0') GetFromPanel.instance.show(guide, name!);
    });
  }

  /** Shows a pet. If the player has it, its own levels are shown. */
  override show(row: ShenChongVo | undefined): void {
    super.show();
    if (!row) return;
    // Swaps the row for the player's own record if there is one. The tabs read level and enhance
    // from the result, so they mustn't use the row itself.
    const pets = ShenChongData.instance;
    const held = pets.getShenchong(row.itemId);
    const pet = held ?? row;
    // Has to be worked out before the two fields are overwritten below. It is true only if this
    // pet was already shown as owned, so the power rolls after an improvement but appears at once
    // for another pet or one that has just joined.
    const isSame = pet.itemId === this.ShenchongVo?.itemId && this.isOwn;
    this.ShenchongVo = pets.shenVo = pet;
    this.isOwn = !!held;
    this.nameLb.text = pet.name;
    tint(this.nameLb, pet.quality);
    this.level.text = held ? getLanguage(1005745 /* {0}级 {1} */, held.level, `+${held.enhance}`) : '';
    this.notOwned.text = held ? '' : getLanguage(1005712 /* 未激活 */);
    this.zdlGroup.visible = !!held;
    if (held && isSame) this.power.rollTo(zdlOf(held));
    else if (held) this.power.show(zdlOf(held));
    // On higher screens the pet is larger, and stands lower.
    const grown = this.grpMid.height / MEADOW_HEIGHT;
    // At the base height of 580, grown is 1 and the pet stands at 522. At 1160 it is 2, so the
    // feet move to 672 and the scale doubles to 0.96.
    const feet = { x: FEET.x, y: FEET.y + NEARER_Y * (grown - 1) };
    UIUtil.showMc(this.meadow, pet.pic, { ...feet, name: 'pet', scale: PET_SCALE * grown });
    // Comes last, because refresh reads isOwn and the result decides price and button.
    this.offer(this.refresh(pet));
  }

  private offer({ word, hasNote, cost, isEarly = false }: Step): void {
    this.cost = cost;
    // The button lies in the same group as the price, so both vanish after the last step and no
    // tap can reach act.
    this.price.visible = !!cost;
    // A pet that the player doesn't have can lack a price too, and that doesn't mean it is
    // finished.
    this.finished.visible = !cost && this.isOwn;
    this.raiseBtn.textId = word;
    this.note.visible = hasNote;
    // Set on every call, since the same button serves the next pet and would keep the former
    // state.
    this.raiseBtn.refuses = isEarly;
    if (cost) showCost(cost, [this.bg, this.pic, this.count], false, ...(isEarly ? [] : [this.raiseBtn]));
  }

  /** Shows what the tab tells about the pet. Returns the pet's next step. */
  protected abstract refresh(pet: ShenChongVo): Step;
  /** Takes the next step. */
  protected abstract act(pet: ShenChongVo): void;

  /**
   * Sends a request for the pet module; the subclasses choose the event.
   */
  protected ask(event: MvcEvent): void {
    MvcEventDispatcher.dispatch(UI_ID_SHENCHONG, event);
  }
}

/**
 * Four boxes in two rows of two. Box 3 gets column 3 % 2 = 1 and row 3 >> 1 = 1, so its y is 22 +
 * 64 = 86.
 */
const ShenChongPanel1Skin = skin(
  'ShenChongPanel1Skin',
  SCREEN,
  training(each('shu', 4, (k) => valueBox({ x: columns[k % 2], y: 22 + 64 * (k >> 1), height: 56 }))),
  signButton('gmPic', { up: '245_json.quiet', x: 16, y: 316 }),
);

// “还没有捉到这只灵宠” “同种灵宠不足” “化形丹不足” “灵宠丹不足” “先激活这只灵宠”
const Toasts = { noCopy: 100171, fewCopies: 100174, noPill: 100176, noFood: 100175, notOwn: 100180 } as const;

/** The tab where pets join the player, and rise by other pets of their kind. */
export class ShenChongPanel1 extends skinned(ShenChongPanel, ShenChongPanel1Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.finished.textId = 1005733 /* 已达到最高等级 */;
    this.gmPic.on(TAP, () => {
      const pets = ShenChongData.instance;
      // The level of the whole group is shown, not that of the pet. Even so, the player must have
      // the pet on show to open the dialog.
      if (this.isOwn) ShenChongMinPanel.instance.show(pets.getGuWulv(pets.anNiu2));
      else ErrorCode.addCode(Toasts.notOwn);
    });
  }

  /**
   * One step covers two cases. A pet not yet owned costs one copy of itself and joins the player;
   * an owned one costs as many copies as the row of its level says, and rises.
   */
  protected refresh(pet: ShenChongVo): Step {
    const { itemId, quality, level, group } = pet;
    const pets = ShenChongData.instance;
    const table = ShenChongLvDefinition.instance;
    // If the player doesn't have the pet, the values of its highest level are shown.
    const row = table.getVo(this.isOwn ? level : pets.getLv(PetSteps.level, quality), quality);
    // Gains of 0 are removed before they are given to boxes, so the remaining ones move up and
    // leave no gap. Boxes left over are hidden.
    const gains = getAttributesArray(row.effect).filter(([, value]) => value > 0);
    for (let k = 0; k < 4; k++) {
      const box = this[`shu${k}`];
      box.visible = !!gains[k];
      if (!gains[k]) continue;
      const [key, value] = gains[k];
      box.caption.text = `${AttributeDefinition.instance.getName(key)}:`;
      box.show(AttributeDefinition.instance.getValue1(key, value));
    }
    // Inspiration works only for a pet the player has, so others show the quiet sign.
    const inspired = this.isOwn ? pets.getGuWulv(group) : 0;
    this.gmPic.text = inspired ? levelText(inspired) : getLanguage(1005712 /* 未激活 */);
    this.gmPic.up = `245_json.${inspired ? 'inspire' : 'quiet'}`;
    UIUtil.showMcFlash(this.gmPic, inspired ? 'gongm' : '', { name: 'gongm', x: 38, y: 32, index: 0 });
    // Without the pet, row is that of the highest level. The test for ownership keeps its flag
    // from hiding the price of activation.
    const isLast = this.isOwn && row.max_level === 1;
    const copies = this.isOwn ? row.cost : 1;
    return {
      word: this.isOwn ? 1005730 /* 升级 */ : 1005714 /* 激活 */,
      hasNote: this.isOwn ? ShenChongData.instance.getLvBol(pet) : pets.getCount(itemId) > 0,
      cost: isLast ? undefined : Object.assign(ShenChongDefinition.instance.getVo(itemId), { num: copies }),
    };
  }

  /**
   * The guide hears of the tap before the checks, so a refused step counts too. The cost depends
   * on ownership, and so do the message and the request.
   */
  protected act({ itemId }: ShenChongVo): void {
    tellFeatures('guideStep', Guides.pets, 2);
    if (!affords(this.cost)) ErrorCode.addCode(this.isOwn ? Toasts.fewCopies : Toasts.noCopy);
    else if (this.isOwn) this.ask(new ShenChongLvEvent({ shid: itemId }));
    else this.ask(new ShenChongJHEvent({ pid: itemId }));
  }
}

const line = (x: number, y: number, width: number) => label({ look: 'onPaper', size: 20, x, y, width, ...middle });

/**
 * The label xing stands beside xing0 to xing3, and jie beside jie0 and jie1: the names without a
 * number are the headings of their blocks.
 */
const ShenChongPanel2Skin = skin(
  'ShenChongPanel2Skin',
  SCREEN,
  training(
    label('xing', { look: 'headingOnPaper', size: 24, x: 28, y: 18, width: 376, ...middle }),
    label('jie', { look: 'headingOnPaper', size: 24, x: 420, y: 18, width: 192, ...middle }),
    paperInner({ x: 28, y: 54, width: 376, height: 96 }),
    paperInner('img', { x: 420, y: 54, width: 192, height: 96 }),
    each('xing', 4, (k) => line(34 + 184 * (k % 2), 68 + 38 * (k >> 1), 180)),
    each('jie', 2, (k) => line(426, 68 + 38 * k, 180)),
  ),
);

/** The tab of cultivation. Every tenth step changes the shape of the pet. */
export class ShenChongPanel2 extends skinned(ShenChongPanel, ShenChongPanel2Skin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.finished.textId = 1005732 /* 培养已到极致 */;
  }

  /**
   * A pet the player doesn't have is shown at its highest cultivation, with neither a price nor
   * the text for a finished one.
   */
  protected refresh(pet: ShenChongVo): Step {
    const { quality, level } = pet;
    const enhance = this.isOwn ? pet.enhance : ShenChongData.instance.getLv(PetSteps.cultivation, quality);
    const row = ShenChongPeiYuDefinition.instance.getVo(quality, enhance);
    this.xing.text = `${getLanguage(1005702 /* 培养 */)} +${enhance}`;
    // Whole shapes reached so far. With ten steps to a shape, +9 is still shape 0, and +10 to +19
    // are shape 1.
    this.jie.text = getLanguage(1005725 /* {0}阶形态 */, Math.floor(enhance / STEPS_OF_SHAPE));
    fill([this.xing0, this.xing1, this.xing2, this.xing3], row.effect);
    fill([this.jie0, this.jie1], row.evolve_effect);
    // Ownership is part of the test because cultivation, unlike activation, can't be bought for a
    // missing pet.
    const isLast = !this.isOwn || row.max_cultivate === 1;
    // The level from the first tab limits cultivation. The price stays visible, while the text and
    // the button tell that the pet has to grow first.
    const isYoung = level < row.evolve_need;
    this.tooYoung.text = !isLast && isYoung ? getLanguage(1005763 /* 需达到{0}级 */, row.evolve_need) : '';
    return {
      word: evolves(pet) ? 1005731 /* 化形 */ : 1005702 /* 培养 */,
      hasNote: this.isOwn && ShenChongData.instance.getPeiyuBol(pet),
      cost: isLast ? undefined : getRewards(evolves(pet) ? row.evolve_cost : row.cultivate_cost)[0],
      isEarly: isYoung,
    };
  }

  /**
   * Tests the level before the price, so a pet that is too young gets that message even if the
   * player could pay. The message for a lack of items follows the same choice by evolves as the
   * price in refresh.
   */
  protected act(pet: ShenChongVo): void {
    const { evolve_need } = ShenChongPeiYuDefinition.instance.getVo(pet.quality, pet.enhance);
    if (pet.level < evolve_need) ErrorCode.addCode(Codes.petTooYoung);
    else if (!affords(this.cost)) ErrorCode.addCode(evolves(pet) ? Toasts.noPill : Toasts.noFood);
    else this.ask(new ShenChongPYEvent({ shid: pet.itemId }));
  }
}

/**
 * Looks at the step to come, not the present one. With ten steps to a shape, a pet at +9 gives 10
 * % 10 = 0 and changes shape next, while one at +10 takes an ordinary step.
 */
const evolves = ({ enhance }: ShenChongVo): boolean => (enhance + 1) % STEPS_OF_SHAPE === 0;

/**
 * Lines beyond the last gain get undefined as text, so nothing of the former pet stays on them.
 * Gains beyond the last label aren't shown.
 */
function fill(labels: Label[], effect: string): void {
  const gains: (Attribute | undefined)[] = getAttributesArray(effect);
  for (const [k, one] of labels.entries()) {
    one.text = gains[k] && AttributeDefinition.instance.getNameAtt1(...gains[k]);
  }
}
