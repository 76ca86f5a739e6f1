/*
 * Holds the four treasure tabs together with the strip of heroes above them. It decides which hero
 * and slot a tab starts with, hands the hero to the open panel, and refreshes the red dots
 * whenever `BaoWuData.update` goes up. The chosen slot and fragments live in `BaoWuData`, so they
 * have to be set there before a panel draws itself from them.
 */
import { Functions } from '../../config/functions';
import { Guides } from '../../config/guides';
import { tellFeatures } from '../../core/feature';
import { atTop, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { heroStrip } from '../../widgets/heroes/heroStrip';
import { LineUpModule } from '../../widgets/heroes/LineUpModule';
import { Module } from '../../widgets/Module';
import { TabRender } from '../../widgets/TabRender';
import { BaoWuChDPic } from './BaoWuCells';
import { BaoWuChDPanel } from './BaoWuChDPanel';
import { BaoWuData } from './BaoWuData';
import { BaoWuHChPanel } from './BaoWuHChPanel';
import { BaoWuPanel1, BaoWuPanel2 } from './BaoWuPanel';
import { SLOTS } from './rules';
import type { TreasurePanel } from './TreasurePanel';

const BaoWuModuleSkin = skin('BaoWuModuleSkin', SCREEN, atTop(heroStrip(() => BaoWuChDPic)));

const COMBINE_TAB = 3;

/** Treasures, in four tabs: wear, enhance, refine, and combine fragments. */
export class BaoWuModule extends skinned(LineUpModule, BaoWuModuleSkin) {
  override title = '239_json.239_12';
  // “佩戴” “强化” “精炼” “合成”
  override dataList = [1005124, 1005105, 1005106, 1005107].map((txt, idx) => ({
    idx,
    txt,
    fun: Functions.treasures,
  }));
  /**
   * The order is that of `dataList` and of the notes in `noteChange`, and `COMBINE_TAB` is an
   * index into it. A tab that moves has to move in all of these.
   */
  override PanelList: TreasurePanel[] = [
    new BaoWuChDPanel(),
    new BaoWuPanel1(),
    new BaoWuPanel2(),
    new BaoWuHChPanel(),
  ];
  declare curPanel?: TreasurePanel;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(BaoWuData.instance, ['update'], this.noteChange);
  }

  override showPanel(): void {
    const treasures = BaoWuData.instance;
    tellFeatures('guideStep', Guides.treasures, 1);
    const isCombining = Module.curIdx === COMBINE_TAB;
    this.grpTop.visible = !isCombining;
    // The combining tab starts at the first place of grade 3 each time. This is done before
    // `super.showPanel`, so that the panel does not start from an older choice.
    if (isCombining) assign(treasures, { anNiu1: 3, anNiu2: 1 });
    if (isCombining || treasures.baoBol) this.curHeroVo = undefined;
    // The request to begin with the first hero counts for one opening only.
    treasures.baoBol = false;
    super.showPanel();
    this.update();
    if (isCombining || Module.curIdx === 0) this.chooseSlot();
  }

  protected override showHero(hero: HeroVo | undefined): void {
    super.showHero(hero);
    this.curPanel?.showRole(hero);
    this.noteChange();
  }

  /**
   * The order matters: `chooseSlot` reads `curHeroVo`, and `super.choose` should find the slot
   * already set for the new hero.
   */
  protected override choose(hero: HeroVo): void {
    this.curHeroVo = hero;
    this.chooseSlot();
    super.choose(hero);
  }

  /** Chooses the first slot with a treasure in it. */
  private chooseSlot(): void {
    const { id = 0 } = this.curHeroVo ?? {};
    // With slot 1 empty and slot 2 filled this gives 2. A hero who wears nothing gets slot 1.
    BaoWuData.instance.anNiu = SLOTS.find((slot) => BaoWuData.instance.getHeroBaowu(id, slot)) ?? 1;
  }

  private noteChange(): void {
    const treasures = BaoWuData.instance;
    // `setNote` would stop at the first dot it finds, but here each tab needs its own answer.
    const notes = [treasures.setNote1(), treasures.setNote2(), treasures.setNote3(), treasures.setNote4()];
    this.tabList.cellsOf(TabRender).forEach((tab, k) => {
      tab.show(notes[k]);
    });
    this.noteHeads();
    this.curPanel?.noteChange();
  }
}
