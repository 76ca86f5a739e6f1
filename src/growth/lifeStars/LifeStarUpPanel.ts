/*
 * Lays out and runs the tab where a hero's life stars gain levels. `showRole` puts the hero's six
 * slots on the ring and hands one star to `choose`, which draws it in the middle and passes it on
 * to `showStep` for levels, gains and price. A tap on a filled slot goes through `choose` too,
 * while an empty one goes to `fill`. The raise buttons just send an event with the chosen star's
 * id, and no level is changed here.
 */
import { getRewards } from '../../config/formats/rewards';
import { some } from '../../config/items';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { UI_ID_LIFESTAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { fading, HEADER, paper, prints, redDot, SCREEN, stageName, TABS } from '../../core/ui/style';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { footPicture } from '../../engine/footPicture';
import { button, group, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { tint } from '../../widgets/goods/itemCells';
import { costCell, showCost, stepLine } from '../../widgets/heroes/growth';
import { LifeStarRender, showStar } from './LifeStarCells';
import { LifeStarChoosePanel } from './LifeStarChoosePanel';
import { LifeStarData } from './LifeStarData';
import { LifeStarUpEvent } from './LifeStarEvents';
import { LifeStarTab, toSky } from './LifeStarTab';
import { SLOTS } from './rules';
import { LifeStarLvDefinition, type LifeStarVo } from './tables';

const PAPER_HEIGHT = 236;
const RING_HEIGHT = 476;
const RING_MIDDLE = { x: 320, y: 224 };
/** The angle of a star on the ring, in degrees. The first star is on top, and the others follow clockwise. */
const angleOf = (k: number): number => k * 60 - 90;
/** The middle of star `k`, on an ellipse with the radii `x` and `y` around the middle of the ring. */
const along = (k: number, x: number, y: number) => {
  // y grows downwards, so -90 degrees is the top. Star 1 at -30 degrees with the radii 214 and 172
  // lands on x = 505, y = 138.
  const angle = (angleOf(k) * Math.PI) / 180;
  return { x: Math.round(RING_MIDDLE.x + x * Math.cos(angle)), y: Math.round(RING_MIDDLE.y + y * Math.sin(angle)) };
};
/**
 * The top left corner of star `k`'s cell, 54 and 49 before its middle. Star 0 has its middle at
 * 320, 52 and its corner at 266, 3.
 */
const slotAt = (k: number) => {
  const { x, y } = along(k, 214, 172);
  return { x: x - 54, y: y - 49 };
};
const quiet = { touchEnabled: false };

/**
 * The class reaches these parts by name, with numbers from 0 for repeated ones, such as `lifstar0`
 * and `note0`. `content` and `none` share the paper and take turns, and so do `growth` and
 * `noteMax` within `content`.
 */
const LifeStarUpPanelSkin = skin(
  'LifeStarUpPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: '221_bg_jpg', centerX: 0, centerY: 0, ...quiet }),
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER + 124, bottom: TABS + PAPER_HEIGHT },
    group(
      'ring',
      { width: 640, height: RING_HEIGHT, centerY: 0 },
      image({ source: 'kit_json.rays', x: 190, y: 100, width: 260, height: 260, alpha: 0.5, ...quiet }),
      group('middle', { width: 640, height: RING_HEIGHT, touchEnabled: false, touchChildren: false }),
      stageName('nameLb', { ground: 'nameGround', y: 284, width: 170 }),
      // Behind the stars, as it would cover the chosen one's name.
      image('selectLifeStar', { source: 'kit_json.selected', width: 102, height: 102, ...quiet }),
      each('lifstar', 6, (k) => part(LifeStarRender)(slotAt(k))),
      each('note', 6, (k) => redDot('note', { right: undefined, top: undefined, x: slotAt(k).x + 82, y: slotAt(k).y })),
    ),
  ),
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    group(
      'content',
      { width: 616, height: PAPER_HEIGHT },
      stepLine('levels', { x: 16, y: 16 }),
      stepLine('gains', { x: 16, y: 66 }),
      group(
        'growth',
        { width: 616, height: PAPER_HEIGHT },
        costCell('itembg', 'itemPic', 'count', { x: 20, y: 144, countAt: { x: 74, y: 18, width: 150 } }),
        button('raiseTenBtn', { x: 256, y: 144, width: 164, kind: 'second', textId: 1001114 /* 升十级 */ }),
        button('raiseBtn', { x: 432, y: 144, width: 164, textId: 1001101 /* 升级 */ }),
      ),
      // “已达到最高等级”
      label('noteMax', { look: 'onPaper', left: 16, right: 16, y: 162, align: 'center', textId: 1001131 }),
    ),
    group(
      'none',
      { width: 616, height: PAPER_HEIGHT, touchEnabled: false },
      label({
        look: 'onPaper',
        left: 16,
        right: 16,
        y: 26,
        align: 'center',
        textId: 1003433 /* 这位英雄还没有佩… */,
      }),
      footPicture('print', { source: prints.town, haze: fading.veil, x: 12, width: 592, top: 62, bottom: 12 }),
    ),
  ),
);

/** The tab where a hero's stars rise. The chosen one shines in the middle. */
export class LifeStarUpPanel extends skinned(LifeStarTab, LifeStarUpPanelSkin) {
  private wearer?: HeroVo;
  /**
   * The buttons read this when they are tapped, so they follow the latest choice without new
   * listeners.
   */
  private star?: LifeStarVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [button, num] of [[this.raiseBtn, 1] as const, [this.raiseTenBtn, 10] as const]) {
      button.on(TAP, () => {
        const { id: starPid } = this.star ?? {};
        // Without a chosen star there is no id, and nothing is sent. Ten levels are one event with
        // `num` 10, not ten events.
        if (starPid) MvcEventDispatcher.dispatch(UI_ID_LIFESTAR, new LifeStarUpEvent({ starPid, num }));
      });
    }
    // Slots count from 1 and the parts from 0, so slot 3 is `lifstar2`.
    SLOTS.forEach((slot, k) => {
      this[`lifstar${k}`].on(TAP, () => {
        const star = this[`lifstar${k}`].data;
        if (star) this.choose(star);
        else this.fill(slot);
      });
    });
  }

  /** The chosen star stays chosen while this hero wears it. */
  override showRole(hero: HeroVo | undefined): void {
    // Kept for `noteChange` and `fill`, which run later without a hero as argument.
    this.wearer = hero;
    const worn = SLOTS.map((slot) => LifeStarData.instance.getHeroLifeStar(hero?.id ?? 0, slot));
    worn.forEach((star, k) => {
      this[`lifstar${k}`].data = star;
    });
    // `worn` keeps its gaps so that its places match the slots. Only this second list may close
    // them.
    const all = worn.filter((star) => star !== undefined);
    // Compares ids, not objects, so the choice also survives when the star's record is another
    // object. If the star is gone, the one in the lowest filled slot follows, and without any star
    // `choose` gets undefined and shows the empty paper.
    this.choose(all.find(({ id }) => id === this.star?.id) ?? all[0]);
    this.noteChange();
  }

  override noteChange(): void {
    const { id = 0 } = this.wearer ?? {};
    SLOTS.forEach((slot, k) => {
      this[`note${k}`].visible = LifeStarData.instance.canRaise(id, slot);
    });
  }

  private choose(star: LifeStarVo | undefined): void {
    this.star = star;
    showStar(this.middle, star, { ...RING_MIDDLE, scale: 1.7 });
    this.content.visible = this.nameGround.visible = this.selectLifeStar.visible = !!star;
    this.none.visible = !star;
    const ray = star ? 'fate_star_line_effect' : '';
    const clip = UIUtil.showMcFlash(this.middle, ray, { name: 'ray', index: 0 });
    if (!star) return;
    const k = star.position - 1;
    // The ray starts on a circle of 74 around the middle and points at the star. As the ring is an
    // ellipse, its angle must be measured: for star 1 it runs from 384, 187 to 505, 138, which is
    // about -22 degrees and not the -30 of `angleOf`.
    const [from, to] = [along(k, 74, 74), along(k, 214, 172)];
    assign(clip!, { ...from, angle: (Math.atan2(to.y - from.y, to.x - from.x) * 180) / Math.PI });
    // Centres the frame, which is 102 wide and high, on the star: 3 + 51 = 54 and -2 + 51 = 49 are
    // the offsets that `slotAt` has taken away.
    assign(this.selectLifeStar, { x: slotAt(k).x + 3, y: slotAt(k).y - 2 });
    this.nameLb.text = star.name;
    tint(this.nameLb, star.quality);
    this.showStep(star);
  }

  private showStep({ quality, lv, effect }: LifeStarVo): void {
    // Undefined at the last level. Everything below depends on it: the next level and its gain are
    // left out, and the note replaces the price and the buttons.
    const dust = LifeStarLvDefinition.instance.gerExp(quality, lv);
    const gain = (level: number) => AttributeDefinition.instance.getNameAttStr1(effect, 3, level);
    this.levels.show(getLanguage(1003427 /* {0}级 */, lv), dust && getLanguage(1003427 /* {0}级 */, lv + 1));
    this.gains.show(gain(lv), dust && gain(lv + 1));
    this.growth.visible = !!dust;
    this.noteMax.visible = !dust;
    if (!dust) return;
    // Turns the bare number into a list of goods and reads it back, as `showCost` takes an entry
    // of such a list.
    const [price] = getRewards(some({ stardust: dust }));
    // This is the price of one level, though the button for ten levels is handed over as well.
    showCost(price, [this.itembg, this.itemPic, this.count], false, this.raiseBtn, this.raiseTenBtn);
  }

  private fill(slot: number): void {
    const { id = 0 } = this.wearer ?? {};
    if (LifeStarData.instance.hasNotOn(id)) LifeStarChoosePanel.instance.show(id, slot);
    else toSky();
  }
}
