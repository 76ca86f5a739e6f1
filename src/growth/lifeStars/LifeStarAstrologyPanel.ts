/*
 * Lets the player draw stars in three ways and plays the result as a light show above a row of
 * five places. A tap sends an event with the number of the way; the drawn stars arrive through
 * LifeStarData, whose change starts the show. Each star is then played in turn: points light up,
 * the star flies to the row, and the next one follows until none is left. These steps share the
 * waiting stars, the count of filled places and the timer key 'sky', so a new draw or closing the
 * tab settles them first.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { ConfigManager } from '../../config/loading/ConfigManager';
import { Periods } from '../../config/periods';
import { Shops } from '../../config/shops';
import { Tuning } from '../../config/tuning';
import { FrameMovieClip } from '../../core/anim/FrameMovieClip';
import { UI_ID_LIFESTAR } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { getLanguage } from '../../core/text/LanguageManager';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { signButton } from '../../core/ui/SignButton';
import { amount, HEADER, inMiddle, lacquer, paper, paperInner, SCREEN, share, TABS } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { type Component, TAP } from '../../engine/component';
import { button, group, image, label, richLabel } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { paperColor, tint } from '../../widgets/goods/itemCells';
import { RecruitShopPanel } from '../../widgets/goods/RecruitShopPanel';
import { HdAddTimeRender } from '../../widgets/HdAddTimeRender';
import { LifeStarBagPanel, room } from './LifeStarBagPanel';
import { showStar } from './LifeStarCells';
import { LifeStarData } from './LifeStarData';
import { LifeStarAstrilogyEvent } from './LifeStarEvents';
import { LifeStarTab } from './LifeStarTab';
import { LifeStarDefinition, type LifeStarVo } from './tables';

/**
 * Places of the constellation's points. Below them stand the lines between the points: where each begins, and its
 * angle.
 */
const pointPlaces = [
  [14, 259],
  [122, 226],
  [231, 240],
  [303, 320],
  [411, 358],
  [519, 330],
  [551, 227],
].map(([x, y]) => ({ x: x + 40, y: y + 40 }));
/**
 * Seven points need six lines. Line k runs from point k to point k + 1, and playStep uses one
 * index for both lists, so their order must match.
 */
const linePlaces = [
  [100, 288, -20],
  [216, 270, 8],
  [310, 290, 45],
  [390, 372, 20],
  [506, 392, -15],
  [600, 340, -75],
].map(([x, y, angle]) => ({ x: x - 30, y, angle }));
/** The number of points that light up for a star, by the star's grade. */
const litPoints = [0, 0, 2, 3, 4, 6, 7];
/** Places of the drawn stars, below the sky. */
const points = [50, 130, 210, 290, 370].map((x) => ({ x, y: 570 }));
/** Milliseconds that a point takes to light up. */
const POINT_TIME = 330;
/** Milliseconds that a line takes to light up. */
const LINE_TIME = 170;
/** Milliseconds that a star takes to fly. */
const FLIGHT_TIME = 300;
/** Milliseconds for which the buttons rest after a draw. */
const REST_TIME = 2000;

const LifeStarRender1Skin = skin(
  'LifeStarRender1Skin',
  { width: 80, height: 104, touchEnabled: false, touchChildren: false },
  label('nameLb', { look: 'count', size: 18, x: -2, y: 78, width: 84, align: 'center', fit: true }),
);
/** A star that was drawn. */
class LifeStarRender1 extends skinned(ListRenderer<LifeStarVo | undefined>, LifeStarRender1Skin) {
  protected override isPlace = true;

  /**
   * Also runs with no data, when clearRow empties the place: then the name goes away and the tint
   * falls back to grade 0.
   */
  protected refresh(): void {
    showStar(this, this.data, { x: 40, y: 40, index: 0, scale: 0.9 });
    this.nameLb.text = this.data?.name;
    tint(this.nameLb, this.data?.quality ?? 0);
  }
}

/**
 * The ticket icon gets this picture in childrenCreated, because the skin gives it a name but no
 * source.
 */
const TICKET_PICTURE = 'item_804_png';
/** Pictures for the three ways to draw, each with a star of the best grade that it brings. */
const pictures = [4, 4, 5].map((grade, k) => `mingxing_${3 - k}_${grade}_png`);
const WAY_WIDTH = share(3).width;
const sight = { touchEnabled: false } as const;

/**
 * Parts made with a number get it added to their name: star0 to star4, note0 to note2, btn0 to
 * btn2. The panel builds these names from an index, so a changed count here needs the same change
 * in its loops and in the list of places.
 */
const LifeStarAstrologyPanelSkin = skin(
  'LifeStarAstrologyPanelSkin',
  SCREEN,
  image({ source: '221_bg_jpg', centerX: 0, centerY: 0, ...sight }),
  amount('score', { x: 30, y: HEADER + 20, width: 176, icon: 'mingxingjifen_png' }),
  amount('tickets', { x: 240, y: HEADER + 20, width: 176, iconName: 'ticket' }),
  amount('room', { x: 450, y: HEADER + 20, width: 176, icon: 'mingxing_1_4_png' }),
  inMiddle(
    1136,
    image({ source: '221_json.sisters', y: 200, ...sight }),
    image({ source: '221_json.globe', x: 225, y: 362, ...sight }),
    lacquer(
      { x: 38, y: 560, width: 424, height: 118, ...sight },
      each('well', 5, (k) =>
        image({ source: 'kit_json.slot', x: 17 + 80 * k, y: 16, width: 70, height: 70, alpha: 0.6 }),
      ),
    ),
    group('sky', { ...SCREEN, touchEnabled: false, touchChildren: false }),
    each('star', 5, (k) => part(LifeStarRender1)(points[k])),
    signButton('bagBtn', { up: '239_json.bag', textId: 1003408 /* 背包 */, x: 472, y: 580 }),
    signButton('exchangeBtn', { up: '218_json.points', textId: 1003409 /* 兑换 */, x: 552, y: 580 }),
  ),
  group(
    'cards',
    { width: 616, x: 12, bottom: TABS, height: 220 },
    paper({ x: 0, width: 616, height: 220 }),
    each('card', 3, (k) =>
      paperInner(
        { x: share(3, k).x - 9, width: WAY_WIDTH + 2, y: 12, height: 196 },
        image({ source: pictures[k], centerX: 0, y: 4, width: 60, height: 60 }),
      ),
    ),
    each('note', 3, (k) =>
      richLabel('note', {
        look: 'onPaper',
        size: 18,
        x: share(3, k).x - 6,
        y: 76,
        width: WAY_WIDTH - 4,
        align: 'center',
      }),
    ),
    each('get', 3, (k) =>
      label('get', {
        look: 'noteOnPaper',
        size: 18,
        x: share(3, k).x - 6,
        y: 122,
        width: WAY_WIDTH - 4,
        align: 'center',
      }),
    ),
    each('btn', 3, (k) =>
      button('btn', { x: share(3, k).x + 2, y: 148, width: WAY_WIDTH - 12, height: 60, kind: k ? 'main' : 'claim' }),
    ),
  ),
);

/**
 * The tab where players draw stars. The constellation lights up point by point, and the better the star, the further.
 */
export class LifeStarAstrologyPanel extends skinned(LifeStarTab, LifeStarAstrologyPanelSkin) {
  private lights: FrameMovieClip[] = [];
  private lines: FrameMovieClip[] = [];
  /** The number of stars below the sky, and the stars that are still on their way. */
  private drawn = 0;
  /**
   * The first entry is the star that is being played. It stays here until land takes it out, so
   * settle can still put it into the row if the show breaks off before the flight.
   */
  private coming: LifeStarVo[] = [];
  private bonusTime?: HdAddTimeRender;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.ticket.source = TICKET_PICTURE;
    // The clips are made once, hidden, and reused for every star; lightUp and darken just switch
    // them on and off.
    const light = (res: string, place: object) =>
      assign(this.sky.addChild(new FrameMovieClip(res)), { ...place, visible: false });
    this.lines = linePlaces.map((place) => light('fate_star_line_effect', place));
    this.lights = pointPlaces.map((place) => light('fate_star_effect', place));
    // Turns grades into their names, each in the colour that suits paper.
    const words = (...grades: number[]) =>
      grades.map((grade) => ConfigManager.instance.getColorXMLWord(grade, paperColor(grade)));
    for (const k of [0, 1, 2] as const) {
      // “得{0}或{1}命星” “五颗{0}或{1}命星{2}”
      this[`note${k}`].markup = k < 2 ? getLanguage(1003419, ...words(3, 4)) : getLanguage(1003420, ...words(4, 5), '');
      this[`get${k}`].text = `${getLanguage(1003417 /* 获得积分： */)}x${tunedText(Tuning.starDrawPoints[k])}`;
      // The first way is paid with tickets and says so in words; the other two show a bare price
      // beside the gold icon.
      this[`btn${k}`].text = k
        ? `x${tunedText(Tuning.starDraws[k])}`
        : getLanguage(1003418 /* {0}张占星券 */, tunedText(Tuning.starDraws[k]));
      this[`btn${k}`].icon = k ? 'gold_png' : undefined;
      // The ways count from 1 in the event but from 0 in the skin: the button btn2 sends typee 3.
      this[`btn${k}`].on(TAP, () => this.ask(k + 1));
    }
    this.bagBtn.on(TAP, () => LifeStarBagPanel.instance.show());
    this.exchangeBtn.on(TAP, () => RecruitShopPanel.instance.show(Shops.lifeStars));
    // The show hangs on the data and not on the tap, so it starts when the list of drawn stars
    // changes.
    this.watch(LifeStarData.instance, ['astrologystars'], () => this.begin(LifeStarData.instance.astrologystars));
    this.display(LifeStarData.instance, ['update'], this.updateCount);
    this.display(BagData.instance, ['update'], this.updateCount);
    this.display(RoleData.instance, ['star_point'], this.updateCount);
    this.display(HongDianData.instance, ['update'], this.showBonus);
  }

  /**
   * A tap on a draw button blocks touches for a while. Unblocking here lets the tab open ready for
   * use even if it was closed during that rest.
   */
  override show(): void {
    this.touchChildren = true;
    super.show();
  }

  /** Shows all drawn stars at once if they are still on their way. */
  override hide(): void {
    // Must come before closing: otherwise stars that haven't landed would be missing from the row
    // when the tab opens again.
    this.settle();
    super.hide();
  }

  /**
   * The three numbers come from three sources, the role, the bag and the star data, so
   * childrenCreated ties this method to each of them.
   */
  private updateCount(): void {
    this.score.text = AutoUtil.getNumberStr(RoleData.instance.star_point);
    this.tickets.text = getLanguage(1003421 /* {0}张 */, BagData.instance.getCount(Items.starTicket));
    this.room.text = `${LifeStarData.instance.bagList.length}/${room()}`;
  }

  /** While five draws are cheaper, shows signs and the time that is left. */
  private showBonus(): void {
    // Without a running bonus this is empty, and the same lines then undo the signs: the price
    // falls back to the tuned one, the clip gets an empty name and the timer leaves the panel.
    const bonus = HdAddData.instance.getState1(Periods.lifeStars);
    this.btn2.text = `x${bonus?.effect1 ?? tunedText(Tuning.starDraws[2])}`;
    const place = { x: this.btn2.x + 28, y: this.btn2.y + 28, scale: 0.7 };
    UIUtil.showMc(this.cards, bonus ? 'huodongAdd' : '', { name: 'bonus', animation: 'dianji', ...place });
    if (!bonus) this.bonusTime?.removeFromParent();
    else {
      // Made at the first bonus and kept afterwards, so later updates just give it new data.
      this.bonusTime ??= new HdAddTimeRender();
      assign(this.bonusTime, { x: 510, y: 440, data: bonus });
      this.grpMid.addChild(this.bonusTime);
    }
  }

  private ask(typee: number): void {
    tellFeatures('guideStep', Guides.lifeStars, 4);
    // Blocks touches before the event goes out, so that a quick second tap can't send another
    // draw. The block ends by time and doesn't wait for an answer.
    this.touchChildren = false;
    this.after(REST_TIME, () => {
      this.touchChildren = true;
    });
    MvcEventDispatcher.dispatch(UI_ID_LIFESTAR, new LifeStarAstrilogyEvent({ typee }));
  }

  private begin(kinds: readonly number[]): void {
    // The buttons rest for 2000 ms, but a single star of grade 6 lights seven points and six
    // lines, 7 × 330 + 6 × 170 = 3330 ms, before it even flies. A new draw can therefore arrive in
    // the middle of a show, and the old stars must land before the list is replaced.
    this.settle();
    // Single draws gather in the row: after three of them the next star takes the fourth place.
    // Several stars at once, or a full row, start from an empty one.
    if (kinds.length > 1 || this.drawn >= points.length) this.clearRow();
    this.coming = kinds.map((kind) => Object.assign(LifeStarDefinition.instance.getVo(kind), { num: 1 }));
    this.playNext(kinds.length === 1);
  }

  /**
   * The count and the cells are reset together, since the count is also the index of the next free
   * cell.
   */
  private clearRow(): void {
    this.drawn = 0;
    points.forEach((_, k) => {
      this.cellAt(k).data = undefined;
    });
  }

  private playNext(isSingle = false): void {
    this.darken();
    // Looks at the first star without removing it. With none left the show ends here, with a dark
    // sky.
    const [star] = this.coming;
    if (!star) return;
    // Grades above the end of the table use its last entry, so a grade of 7 or more is treated
    // like 6.
    const lit = litPoints[Math.min(star.quality, litPoints.length - 1)];
    // The cap of 6 keeps the indexes in range: playStep goes up to lights[6], the seventh point,
    // and to lines[5], the last line.
    if (isSingle) this.playStep(star, 0, Math.min(lit, linePlaces.length));
    else {
      // When several stars come, all points of a star light up at once, which takes 330 + 300 =
      // 630 ms per star, or 3150 ms for five. Grades 0 and 1 have no points in the table but still
      // light one.
      for (const point of this.lights.slice(0, Math.max(lit, 1))) lightUp(point);
      this.after(POINT_TIME, () => this.fly(star, lit), 'sky');
    }
  }

  /** Lights up a point, then the line to the next one, and so on up to the last. */
  private playStep(star: LifeStarVo, step: number, last: number): void {
    lightUp(this.lights[step]);
    this.after(
      POINT_TIME,
      () => {
        if (step >= last) this.fly(star, last);
        else {
          lightUp(this.lines[step]);
          this.after(LINE_TIME, () => this.playStep(star, step + 1, last), 'sky');
        }
      },
      'sky',
    );
  }

  /** Lets the star fly from the constellation down to the row of drawn stars. */
  private fly(star: LifeStarVo, lit: number): void {
    const from = pointPlaces[Math.max(lit - 1, 0)];
    const cell = this.land(star);
    // The cell's own place has to be read before the next line moves the cell, as it is where the
    // flight ends.
    const { x, y } = cell;
    // The star sits at 40, 40 inside its cell, so the cell is shifted back by that much. With lit
    // at 4 the flight starts from the point at 343, 360, and the cell is put at 303, 320.
    assign(cell, { x: from.x - 40, y: from.y - 40 });
    tween<Component>(cell).to({ x, y }, FLIGHT_TIME);
    this.after(FLIGHT_TIME, () => this.playNext(), 'sky');
  }

  /** Puts the star into the next free place of the row. */
  private land(star: LifeStarVo): LifeStarRender1 {
    // Shortens the waiting list, which is what lets the loop in settle come to an end.
    this.coming.shift();
    if (this.drawn >= points.length) this.clearRow();
    const cell = this.cellAt(this.drawn++);
    cell.data = star;
    return cell;
  }

  private settle(): void {
    this.darken();
    // All steps of the show wait under the key 'sky'. This relies on a new call taking the place
    // of the one waiting under the same key; otherwise an old step would go on lighting points
    // after the stars have landed.
    this.after(0, () => {}, 'sky');
    points.forEach((place, k) => {
      // The tween is stopped first, since a running one would pull the cell away from the place it
      // gets on the next line.
      stopTweens(this.cellAt(k));
      assign(this.cellAt(k), place);
    });
    while (this.coming.length) this.land(this.coming[0]);
  }

  private darken(): void {
    for (const clip of [...this.lights, ...this.lines]) clip.visible = false;
  }

  /**
   * The cast just satisfies the type of the part names; k has to be from 0 to 4.
   */
  private cellAt(k: number): LifeStarRender1 {
    return this[`star${k as 0}`];
  }
}

function lightUp(clip: FrameMovieClip): void {
  // The clip may have played for an earlier star, so it starts over from frame 1.
  clip.visible = true;
  clip.gotoAndPlay(1);
}
