/*
 * Draws the emblem of a ladder step: a picture, a name, and either a row of stars or, from KING
 * upwards, one star with a number. Everything depends on setData, which looks up the step and sets
 * the visibility of each part again.
 */
import { image, label } from '../../engine/kit';
import { each, part, skin, skinned, View } from '../../engine/skin';
import { KING } from './rules';
import { ArenaStepDefinition } from './tables';

const STAR_SLOTS = 5;
/** For each number of stars, the places on the emblem that show a star, from left to right. */
const shown: Record<number, number[]> = { 2: [1, 3], 3: [1, 2, 3], 4: [0, 1, 3, 4], 5: [0, 1, 2, 3, 4] };
const BADGE_WIDTH = 132;
const STAR_SIZE = 24;
/**
 * The last star starts 84 after the first, so the row is 108 wide and starts at (132 - 84 - 24) /
 * 2 = 12.
 */
const FIRST_STAR_X = (BADGE_WIDTH - 84 - STAR_SIZE) / 2;
const still = { touchEnabled: false } as const;

const ArenaStepPicSkin = skin(
  'ArenaStepPicSkin',
  { width: BADGE_WIDTH, height: 158, touchEnabled: false, touchChildren: false },
  image('lv', { x: 16, y: 0, width: 100, height: 100, ...still }),
  label('lvTxt', { look: 'onPaper', y: 100, width: BADGE_WIDTH, align: 'center', fit: true }),
  each('star', STAR_SLOTS, () => image({ y: 132, width: STAR_SIZE, height: STAR_SIZE, ...still })),
  image('wzStar', { source: 'ui_json.ui_75', x: 34, y: 132, width: STAR_SIZE, height: STAR_SIZE, ...still }),
  label('wzLb', { look: 'onPaper', x: 62, y: 129 }),
);

/** The emblem of a step on the ladder, with its name and its stars. */
export class ArenaStepPic extends skinned(View, ArenaStepPicSkin) {
  /**
   * A gradingId of 0 leaves the emblem as it was. Other ids need a row in the table.
   */
  setData(gradingId: number, stars: number): void {
    if (!gradingId) return;
    const { pic, name, star } = ArenaStepDefinition.instance.getVo(gradingId)!;
    const isKing = gradingId >= KING;
    this.lv.source = `211_json.211_${pic}`;
    this.lvTxt.text = name;
    this.lvTxt.visible = true;
    this.wzLb.visible = this.wzStar.visible = isKing;
    this.wzLb.text = stars;
    const slots = isKing ? [] : (shown[star] ?? shown[STAR_SLOTS]);
    const isEven = slots.length % 2 === 0;
    // An even number leaves the middle slot empty, so the inner stars move closer: two stars stand
    // at 12 + 26 = 38 and 12 + 58 = 70, evenly around the centre at 66.
    const places = [0, isEven ? 26 : 21, 42, isEven ? 58 : 63, 84];
    for (let k = 0; k < STAR_SLOTS; k++) {
      const slot = this[`star${k}`];
      // Counts among the shown slots only. With three slots and two stars, slots 1 and 2 are lit
      // and slot 3 is not.
      const nth = slots.indexOf(k);
      slot.visible = nth >= 0;
      slot.x = FIRST_STAR_X + places[k];
      slot.source = nth < stars ? 'ui_json.ui_75' : 'ui_json.ui_76';
    }
  }

  /** With false, only the emblem itself is visible. */
  setOtherVisible(isVisible: boolean): void {
    // Passing true restores nothing; setData does that.
    if (isVisible) return;
    for (const part of this.children) if (part !== this.lv) part.visible = false;
  }

  set look(look: 'onPaper' | 'body' | 'count') {
    this.lvTxt.look = this.wzLb.look = look;
  }
}
export const stepPic = part(ArenaStepPic);
