/*
 * A popup with the details of one star: level, power, up to two attributes and where it comes
 * from. `show` keeps the star and the `operate` flag, and the tap handlers read both later. With
 * `operate` there are two buttons: one sends a LifeStarOffEvent, the other opens
 * LifeStarChoosePanel for the same slot. Without it a single button is left, which sends nothing.
 */
import { UI_ID_LIFESTAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { heading, SCREEN } from '../../core/ui/style';
import { powerText } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { frameOf, tint } from '../../widgets/goods/itemCells';
import { valueBox } from '../../widgets/heroes/growth';
import { showStar } from './LifeStarCells';
import { LifeStarChoosePanel } from './LifeStarChoosePanel';
import { LifeStarOffEvent } from './LifeStarEvents';
import type { LifeStarVo } from './tables';

const LifeStarTipSkin = skin(
  'LifeStarTipSkin',
  SCREEN,
  popup(
    'panel',
    { height: 510, textId: 1003412 /* 命星详情 */, close: 'closeBtn' },
    image({ source: 'kit_json.rays', centerX: 0, y: 0, width: 220, height: 220, alpha: 0.6, touchEnabled: false }),
    group('group', { x: 242, y: 58, width: 100, height: 100 }, image('picBg', { width: 100, height: 100 })),
    label('nameLb', { look: 'onPaper', x: 28, y: 167, width: 210, fit: true }),
    label('lv', { look: 'noteOnPaper', x: 242, y: 170, width: 100, align: 'center', fit: true }),
    label('zdl', { look: 'noteOnPaper', x: 390, y: 170, width: 166, align: 'right', fit: true }),
    heading({ y: 206, width: 360, textId: 1003413 /* 属性 */ }),
    each('attLb', 2, (k) => valueBox({ x: 24 + 276 * k, y: 250, width: 260, height: 46 })),
    heading({ y: 308, width: 360, textId: 1003414 /* 来历 */ }),
    label('intro', { look: 'noteOnPaper', x: 28, y: 354, width: 528, align: 'center', fit: true }),
    button('offBtn', { x: 36, bottom: 32, width: 240, kind: 'second' }),
    button('changeBtn', { x: 308, bottom: 32, width: 240, textId: 1003432 /* 更换 */ }),
  ),
);

/**
 * Both are captions of `offBtn`: the first when the star can be taken off, the second when the
 * popup only informs.
 */
const [OFF, SURE] = [1001726 /* 卸下 */, 1000002 /* 确定 */];

/** Shows details of a star. If a hero wears it, players can take it off or replace it here. */
export class LifeStarTip extends skinned(Dialog, LifeStarTipSkin) {
  static get instance(): LifeStarTip {
    return single(LifeStarTip);
  }

  protected override closeParts = ['offBtn', 'changeBtn'];
  protected override lift = 60;
  /**
   * Set by `show`; the handlers rely on it being there before the first tap.
   */
  private star!: LifeStarVo;
  private operate = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.offBtn.on(TAP, () => {
      // The star is read at the tap, as the handler is attached once while each `show` can bring
      // another star. The button also serves as plain confirmation, hence the check of `operate`.
      const { id: starPid, belongPid: heroPid, position: pose } = this.star;
      if (this.operate) MvcEventDispatcher.dispatch(UI_ID_LIFESTAR, new LifeStarOffEvent({ starPid, heroPid, pose }));
    });
    // The star's kind goes along so that the chooser accepts stars of the same kind. Without it
    // they would be marked as unfit, since the hero still wears this one.
    this.changeBtn.on(TAP, () =>
      LifeStarChoosePanel.instance.show(this.star.belongPid, this.star.position, this.star.type),
    );
  }

  /** `operate` is true if the popup was opened from the slot of the hero who wears the star. */
  override show(star: LifeStarVo, operate = false): void {
    super.show();
    this.star = star;
    this.operate = operate;
    this.picBg.source = frameOf(star.quality);
    showStar(this.group, star, { x: 50, y: 50 });
    this.nameLb.text = star.name;
    tint(this.nameLb, star.quality);
    this.lv.text = getLanguage(1001137 /* 等级： */) + star.lv;
    this.zdl.text = `${getLanguage(1003234 /* 战力 */)} ${powerText(Math.floor(star.getZdl()))}`;
    const gains = star.getEffetAll();
    // Both boxes are filled each time. A star with one attribute gives the second box an empty
    // list, so the values of an earlier star aren't passed on.
    for (const k of [0, 1] as const) {
      const box = this[`attLb${k}`];
      box.showAttribute(gains[k] ?? []);
      // The plus is put before the text that the box holds by now, so this has to follow
      // `showAttribute`.
      box.now.text = `+${box.now.text}`;
    }
    // Two boxes reach from 24 to 560, with their middle at 292. A single box, 260 wide, has the
    // same middle at x 162.
    this.attLb0.x = gains.length > 1 ? 24 : 162;
    this.intro.text = star.intro;
    this.changeBtn.visible = operate;
    this.offBtn.textId = operate ? OFF : SURE;
    // The same middle for the buttons: the pair reaches from 36 to 548, and a single one, 240
    // wide, stands at 292 - 120 = 172.
    this.offBtn.x = operate ? 36 : 172;
  }
}
