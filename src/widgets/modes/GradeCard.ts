/*
 * Fills a card on which the player picks something of a certain grade, and sees its rewards and
 * price. A subclass turns its own data into an `Offer` and hands it to `showOffer`, which writes
 * each part of the skin in one pass. Optional values are written too, so a missing one replaces
 * what the last offer had set.
 */
import type { BonusPeriod } from '../../activity/periods/HdAddData';
import { getRewards } from '../../config/formats/rewards';
import { cellWith } from '../../core/ui/ListRenderer';
import { card } from '../../core/ui/style';
import { button, group, image, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { skin } from '../../engine/skin';
import { PlainAward } from '../goods/itemCells';
import { costLine } from '../goods/price';
import { nameGrade } from './grades';

/**
 * Shared by the name and the note: 14 + 260 leaves 14 of the card's 288 pixels on the right as
 * well.
 */
const line = { x: 14, width: 260, align: 'center', fit: true } as const;
/** Size of a card. `found` is the height of a card without a price. */
export const GRADE_CARD = { width: 288, height: 368, found: 296 };

/**
 * `free` lies over the place of `cost` in the offer's group, and takes it when there is no price.
 */
const GradeCardSkin = skin(
  'GradeCardSkin',
  { width: GRADE_CARD.width, height: GRADE_CARD.height },
  card('ground', { bottom: 0 }),
  image('scene', { x: 8, y: 8, width: 272, height: 140, touchEnabled: false }),
  group('stand', { x: 8, y: 8, width: 272, height: 140, touchEnabled: false, touchChildren: false }),
  image('bonusSign', { x: 8, y: 4, width: 60, height: 60, touchEnabled: false }),
  label('nameLb', { look: 'headingOnPaper', size: 24, y: 154, ...line }),
  label('lb0', { look: 'noteOnPaper', x: 14, y: 206, width: 56, fit: true }),
  list('list', { y: 186, scaleX: 0.72, scaleY: 0.72, layout: row({ hgap: 10 }), itemRenderer: () => PlainAward }),
  label('note', { look: 'noteOnPaper', y: 262, ...line }),
  group(
    'offer',
    { y: 290, width: GRADE_CARD.width, height: 72 },
    costLine('cost', { x: 18, y: 14, width: 100 }),
    label('free', { look: 'gainOnPaper', x: 26, y: 20, textId: 1002228 /* 免费 */ }),
    button('btn', { x: 116, y: 2, width: 160, kind: 'second' }),
  ),
);

interface Offer {
  /**
   * Picks the colour of the name through its grade: with four grades, type 6 has grade 2.
   */
  type: number;
  name: string;
  scene: string;
  /** The rewards with a word beside them, and a text about risks. */
  reward: string;
  gives?: string;
  note: string;
  /**
   * Empty means that it costs nothing.
   */
  price: string;
  /** Text of the button. */
  act: string;
  bonus?: BonusPeriod;
}

/** A boat or a mine to choose. The card shows the grade, the rewards and the price. */
export abstract class GradeCard<T> extends cellWith(GradeCardSkin)<T> {
  protected showOffer({ type, name, scene, reward, gives, note, price, act, bonus }: Offer): void {
    this.scene.source = scene;
    // Without a bonus the source is undefined, so no sign is asked for.
    this.bonusSign.source = bonus && `253_json.${bonus.label}`;
    nameGrade(this.nameLb, type, name);
    // `effect2` is a percentage: 150 gives the factor 1.5. No bonus, or an `effect2` of 0, counts
    // as 100 and leaves the rewards as they are.
    this.list.dataProvider = getRewards(reward, (bonus?.effect2 || 100) / 100);
    // Centres the list by its scaled width: 300 wide at 0.72 takes 216, so x is 36. This stays
    // after the rewards are set, as the skin gives the list no width.
    this.list.x = (GRADE_CARD.width - this.list.width * this.list.scaleX) / 2;
    this.lb0.text = gives;
    this.note.text = note;
    this.cost.show(price);
    this.free.visible = !price;
    this.btn.text = act;
  }
}
