/*
 * Shows a dialog in which the player edits a roster: slots with the chosen heroes on top, and a
 * scrolling list of the player's heroes below. Opening it requests the saved roster, and the two
 * update signals of FristZhdData redraw the lists. Taps change the roster in FristZhdData at once,
 * but its ids are sent when the player presses the save button.
 */
import { UI_ID_FRISTZHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { heading, PADDING, paperInner, SCREEN, scrollList } from '../../core/ui/style';
import { closest, TAP, TOUCH_BEGIN, type Touch } from '../../engine/component';
import { button, label, list, tile } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { FristZhdData } from './FristZhdData';
import { FristZhdRoleEvent, FristZhdRoleEvent1 } from './FristZhdEvents';
import { FristZhdPic, FristZhdPic1 } from './peakCells';
import { POOL } from './rules';

/** Milliseconds after which a touch shows a hero's details and no longer chooses the hero. */
const HELD_AFTER = 1200;
const layout = tile({ cnum: 5, hgap: 12, vgap: 6 });

const FristZhdRolePanelSkin = skin(
  'FristZhdRolePanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 900, textId: 1007905 /* 出战名册 */, close: 'btn0' },
    paperInner({ y: 54, height: 216 }, list('chosen', { x: 44, y: 15, itemRenderer: () => FristZhdPic, layout })),
    heading({ y: 282, textId: 1007916 /* 我的英雄 */ }),
    scrollList('bar0', 'all', {
      x: PADDING + 44,
      y: 326,
      width: 502,
      height: 434,
      itemRenderer: () => FristZhdPic1,
      layout,
    }),
    // “轻点挑选，按住查看详情”
    label('lb', { look: 'noteOnPaper', left: 24, right: 24, y: 770, align: 'center', textId: 1007926, fit: true }),
    button('saveBtn', { centerX: 0, bottom: 24, width: 240, height: 72, textId: 1007917 /* 保存名册 */ }),
  ),
);

/** Lets the player choose the heroes to bring: ten, no two of a kind. */
export class FristZhdRolePanel extends skinned(Dialog, FristZhdRolePanelSkin) {
  static get instance(): FristZhdRolePanel {
    return single(FristZhdRolePanel);
  }

  protected override lift = 20;
  /**
   * Set by a timer that starts when a finger goes down, and read when the tap ends, to tell a hold
   * from a choice.
   */
  private isHeld = false;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const peak = FristZhdData.instance;
    this.hear(peak, ['roleupdate'], () => this.showHeroes());
    this.hear(peak, ['roleupdate1'], () => this.showChosen());
    this.chosen.on(TAP, ({ target }: Touch) => {
      const hero = closest(target, FristZhdPic)?.data;
      if (!hero) return;
      // The first argument picks the operation: 2 takes a hero out, 1 puts one in.
      peak.addRoles(2, hero);
      this.showChosen();
    });
    this.all.on(TOUCH_BEGIN, () => {
      this.isHeld = false;
      // The name lets a new touch replace the timer of the one before. Otherwise a tap at 0 ms
      // would turn a second touch at 1000 ms into a hold after just 200 ms.
      this.after(HELD_AFTER, () => (this.isHeld = true), 'held');
    });
    this.all.on(TAP, ({ target }: Touch) => {
      const hero = closest(target, FristZhdPic1)?.data;
      if (!hero) return;
      if (this.isHeld) RoleTip.instance.show(hero);
      else this.choose(hero);
    });
    this.saveBtn.on(TAP, () => {
      const ids = peak.getRoleIds();
      // An empty roster isn't sent, but an incomplete one is.
      if (ids.length) MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdRoleEvent1({ ids }));
    });
  }

  /** Asks for the saved heroes. Changes that the player hasn't saved are lost. */
  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdRoleEvent());
  }

  private showHeroes(): void {
    this.all.dataProvider = RoleData.instance.heroList.toSorted((a, b) => b.level - a.level || b.quality - a.quality);
    this.showChosen();
  }

  private showChosen(): void {
    const { xuanzRoles1 } = FristZhdData.instance;
    // Slots without a hero get undefined, so nine heroes still give POOL cells, the last of them
    // empty.
    this.chosen.dataProvider = Array.from({ length: POOL }, (_, k) => xuanzRoles1[k]);
    this.all.dataProvider.refresh();
  }

  private choose(hero: HeroVo): void {
    const peak = FristZhdData.instance;
    // The same hero is looked for before one of the same kind, since a chosen hero matches both
    // tests and has to be taken out, not refused.
    if (peak.xuanzhRoles(hero)) peak.addRoles(2, hero);
    else if (peak.xuanzhRoles1(hero)) ErrorCode.addCode(Codes.enlistedTwice);
    else if (peak.xuanzRoles1.length < POOL) peak.addRoles(1, hero);
    this.showChosen();
  }
}
