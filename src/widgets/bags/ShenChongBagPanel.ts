/*
 * Shows the bag of pets on two tabs, one for caught pets and one for fragments, and combines the
 * fragments kind by kind. `useAll` starts such a run and `combineNext` sends a request for one
 * kind. The `update` event of `BagUseData` brings the next call after a pause, until no kind is
 * left, a refusal comes or the panel closes. `ShenChongData` holds the shared state: `chipBol` is
 * true during a run, and `anNiu` keeps the index of the tab.
 */
import { UI_ID_BACKPACK } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { levelText } from '../../core/text/LanguageManager';
import { SCREEN } from '../../core/ui/style';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ShenChongData } from '../../growth/pets/ShenChongData';
import type { ShenChongVo } from '../../growth/pets/tables';
import { BagData, BagUseData, type HeldDebris } from '../../player/bag/BagData';
import { BagUseInfoEvent } from '../../player/bag/BagEvents';
import { GoodRender1 } from '../goods/itemCells';
import { BagPop, bagPop } from './BagPop';
import { ChipRender1 } from './bagCells';
import { ChipPanel } from './PromptPanel';
import { ShenChongPanel3 } from './ShenChongPanel3';

/** A kind of pet in the bag, with their number or their level. */
class ShenChongRender2 extends GoodRender1 {
  protected override refresh(): void {
    const pet: ShenChongVo = this.data;
    this.nameLb.text = pet.name;
    this.showItem(pet);
    this.lb0.text = pet.level > 1 ? levelText(pet.level) : '';
    // Both conditions must hold: a pet of level 5 with `enhance` 0 gets its text above, but the
    // text stays hidden along with `pic3`.
    this.lb0.visible = this.pic3.visible = pet.enhance > 0 && pet.level > 1;
  }
}

const ShenChongBagPanelSkin = skin('ShenChongBagPanelSkin', SCREEN, bagPop(1005729 /* 灵宠背包 */));

/**
 * Index of the fragments in `pages`. `look` relies on it to tell which type a tapped thing has, so
 * the two must change together.
 */
const FRAGMENTS_TAB = 1;
const quiet = { title: 1009804 /* 还没有灵宠 */ };
/** Milliseconds between two requests of one kind. */
const REQUEST_PAUSE = 150;

/** Caught pets and fragments of pets. */
export class ShenChongBagPanel extends skinned(BagPop, ShenChongBagPanelSkin) {
  static get instance(): ShenChongBagPanel {
    return single(ShenChongBagPanel);
  }

  protected override lift = 20;
  protected override caption = 1001501 /* 容量： */;
  protected pages = [
    { txt: 1005700 /* 灵宠 */, items: () => ShenChongData.instance.shenChBagList, cell: () => ShenChongRender2, quiet },
    {
      txt: 1001505 /* 碎片 */,
      items: () => BagData.instance.getdebris(2),
      cell: () => ChipRender1,
      all: 1005747 /* 一键合成 */,
      quiet,
      note: () => ShenChongData.instance.setNote2(),
    },
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(BagData.instance, ['update'], this.showPage);
    // Answers that came while the panel was closed are no reason to combine more, so `hear` leaves them out.
    this.hear(BagUseData.instance, ['update'], () => this.after(REQUEST_PAUSE, () => this.combineNext(), 'next'));
    // Without this, a refused request would leave `chipBol` set, and the panel would ignore taps
    // on things and on the button until it is closed.
    this.hear(BagUseData.instance, ['refusals'], () => this.endRun());
  }

  override show(): void {
    this.tabList.curIdx = ShenChongData.instance.anNiu;
    super.show();
  }

  protected override closed(): void {
    // The flag lives in `ShenChongData` and outlasts the panel, so a run has to end here, or the
    // panel would still be locked when it opens again.
    this.endRun();
  }

  protected override showPage(): void {
    ShenChongData.instance.anNiu = this.tabList.curIdx;
    super.showPage();
  }

  protected look(thing: ShenChongVo | HeldDebris): void {
    if (ShenChongData.instance.chipBol) return;
    if (this.tabList.curIdx === FRAGMENTS_TAB) ChipPanel.instance.show(thing as HeldDebris);
    else ShenChongPanel3.instance.show(thing as ShenChongVo, true);
  }

  /** Combines the fragments of one kind after another. Each request waits until the last one is done. */
  protected override useAll(): void {
    const pets = ShenChongData.instance;
    if (pets.chipBol) return;
    if (!pets.getArr().length) {
      ErrorCode.addCode(Codes.noPieces);
      return;
    }
    this.setRunning(true);
    this.combineNext();
  }

  private combineNext(): void {
    const pets = ShenChongData.instance;
    // Stops a delayed call that comes after the run has ended, and keeps answers outside a run
    // from starting one.
    if (!pets.chipBol) return;
    // If the array is empty, the default `[]` leaves `next` undefined. Then `chip` is falsy, too,
    // and the run ends.
    const [[next] = []] = pets.getArr();
    const chip = next && BagData.instance.getdebris1(next);
    if (!chip) {
      this.endRun();
      return;
    }
    // One request combines as many as the fragments allow: 25 fragments with a requirement of 10
    // give `num` 2, and 5 are left over.
    const { id, itemId, num, requirement, bagType } = chip;
    BagUseData.instance.heChenId = itemId;
    MvcEventDispatcher.dispatch(
      UI_ID_BACKPACK,
      new BagUseInfoEvent({ pid: id, num: Math.floor(num / requirement), bagType }),
    );
  }

  private endRun(): void {
    // Refusals, closing and an empty list all lead here, so a call without a run has to do
    // nothing.
    if (ShenChongData.instance.chipBol) this.setRunning(false);
  }

  /** While fragments are being combined, players can only close the panel. */
  private setRunning(runs: boolean): void {
    ShenChongData.instance.chipBol = runs;
    this.tabList.touchChildren = this.allBtn.touchEnabled = !runs;
  }
}
