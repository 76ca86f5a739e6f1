/*
 * Shows the unworn stars from LifeStarData as the single page of a bag window, and opens the tip
 * of a star that the player looks at.
 */
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { SCREEN } from '../../core/ui/style';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BagPop, bagPop } from '../../widgets/bags/BagPop';
import { LifeStarBagRender } from './LifeStarCells';
import { LifeStarData } from './LifeStarData';
import { LifeStarTip } from './LifeStarTip';
import type { LifeStarVo } from './tables';

/**
 * A function, so the tuned value is read at each call and not while the module loads.
 */
export const room = (): number => tuned(Tuning.roomForStars);

/** The stars that no hero wears. */
// “命星背包”
export class LifeStarBagPanel extends skinned(BagPop, skin('LifeStarBagPanelSkin', SCREEN, bagPop(1003422))) {
  static get instance(): LifeStarBagPanel {
    return single(LifeStarBagPanel);
  }

  protected override caption = 1003423 /* 容量： */;
  /**
   * The list is read through a function, so a redraw after an update gets the current bagList.
   */
  protected pages = [
    {
      items: () => LifeStarData.instance.bagList,
      cell: () => LifeStarBagRender,
      quiet: { title: 1009806 /* 背包里没有命星 */ },
    },
  ];

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Read once, when the window is built; later updates redraw the page but leave this number.
    this.most = room();
    this.watch(LifeStarData.instance, ['update'], this.showPage);
  }

  protected look(star: LifeStarVo): void {
    LifeStarTip.instance.show(star);
  }
}
