/*
 * Lets the player pick unworn stars and sends them to the forge to be turned into stardust. The
 * selection lives in LifeStarData as breakList, which this tab shares with the picker. A change of
 * the bag chooses the stars anew, while taps on the places add or remove single ones; each way
 * ends in refresh, which redraws the places, the expected gain and the button from that list.
 */
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { signButton } from '../../core/ui/SignButton';
import { fading, footPrint, page, paperInner, SCREEN, share } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { footPicture } from '../../engine/footPicture';
import { button, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import { RoleData } from '../../player/RoleData';
import { LianLuEvent } from '../forge/LianLuEvents';
import { LifeStarBagPanel } from './LifeStarBagPanel';
import { LifeStarRender } from './LifeStarCells';
import { LifeStarBreakPicker } from './LifeStarChoosePanel';
import { LifeStarData, MOST_BROKEN } from './LifeStarData';
import { LifeStarTab } from './LifeStarTab';

/**
 * Used twice: beside the dust to be gained and beside the dust already owned.
 */
const dust = (y: number) => image({ source: 'stardust_png', x: 300, y, width: 40, height: 40, touchEnabled: false });

/**
 * The places stand in rows of four. Place 5, for example, has column 5 % 4 = 1 and row 5 >> 2 = 1,
 * so its y is 100 + 140 = 240.
 */
const LifeStarBreakPanelSkin = skin(
  'LifeStarBreakPanelSkin',
  SCREEN,
  page(
    {},
    footPicture('print', { ...footPrint, haze: fading.veil, width: 592, top: 520, bottom: 222 }),
    // “选出用不上的命星，磨成星尘”
    label('note', { look: 'onPaper', left: 24, right: 100, y: 28, align: 'center', fit: true, textId: 1003410 }),
    signButton('bagBtn', { up: '239_json.bag', look: 'noteOnPaper', textId: 1003408 /* 背包 */, x: 526, y: 8 }),
    each('add', MOST_BROKEN, (k) => part(LifeStarRender)({ x: share(4, k % 4).x + 13, y: 100 + (k >> 2) * 140 })),
    paperInner(
      { bottom: 106, height: 112 },
      label('lb', { look: 'onPaper', x: 24, y: 18, width: 150, textId: 1003203 /* 可以得到： */ }),
      label('dustLb', { look: 'onPaper', x: 174, y: 18, width: 100, align: 'right', textId: 1003424 /* 星尘： */ }),
      dust(10),
      label('dustCount', { look: 'gainOnPaper', size: 24, x: 348, y: 17, width: 180 }),
      // “现有星尘：”
      label('countLb', { look: 'noteOnPaper', x: 24, y: 68, width: 250, align: 'right', textId: 1003411 }),
      dust(60),
      label('count', { look: 'onPaper', x: 348, y: 66, width: 180 }),
    ),
    button('breakBtn', { centerX: 0, bottom: 22, width: 260, height: 68, textId: 1003404 /* 分解 */ }),
  ),
);

/** The tab where unworn stars become stardust. */
export class LifeStarBreakPanel extends skinned(LifeStarTab, LifeStarBreakPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    const stars = LifeStarData.instance;
    this.watch(stars, ['selectChange'], this.refresh);
    this.display(BagData.instance, ['update'], this.choose);
    this.watch(RoleData.instance, ['stardust'], this.refresh);
    this.bagBtn.on(TAP, () => LifeStarBagPanel.instance.show());
    this.breakBtn.on(TAP, () => {
      const resolvePids = stars.getBreakIds();
      // With nothing chosen no event is sent, even if the tap gets through.
      if (resolvePids.length) {
        MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuEvent({ lianlutype: 'star', resolvePids }));
      }
    });
    for (let k = 0; k < MOST_BROKEN; k++) {
      this[`add${k}`].on(TAP, () => {
        // Looked up at the tap and not when the handler is made, because choose replaces the whole
        // list. A filled place gives its star back; an empty one opens the picker.
        const star = stars.breakList[k];
        if (!star) LifeStarBreakPicker.instance.show();
        else {
          stars.delBreakList(star.id);
          this.refresh();
        }
      });
    }
  }

  /** Chooses the stars that the player doesn't need. */
  private choose(): void {
    // Replaces the list as a whole, so stars picked by hand give way to this choice after each
    // update of the bag.
    LifeStarData.instance.breakList = LifeStarData.instance.getBreakStars();
    this.refresh();
  }

  private refresh(): void {
    const stars = LifeStarData.instance;
    // Places beyond the end of the list get undefined and so appear empty, with the plus sign.
    for (let k = 0; k < MOST_BROKEN; k++) this[`add${k}`].data = stars.breakList[k];
    this.dustCount.text = stars.getDustCount();
    this.count.text = AutoUtil.getNumberStr(RoleData.instance.stardust);
    this.breakBtn.enabled = stars.getBreakIds().length > 0;
  }
}
