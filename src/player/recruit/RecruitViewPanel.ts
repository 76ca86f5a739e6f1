import { UnitDefinition } from '../../config/tables/UnitDefinition';
import { closeHint, cover, popupFrame, scrollList } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { image, list, row } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { Dialog } from '../../widgets/dialogs/Dialog';
import { RolePic2 } from '../../widgets/heroCells';
import { RoleTip } from '../../widgets/RoleTip';
import { type TabRecord, TabRender3 } from '../../widgets/TabRender';

/** The tab that the popup shows; the window behind it has its own. */
class PoolTab extends TabRender3 {
  protected override get curIdx(): number {
    return RecruitViewPanel.instance.lastIdx;
  }
}

export const RecruitViewPanelSkin = skin(
  'RecruitViewPanelSkin',
  { width: 640, height: 1136 },
  cover(),
  popupFrame(
    'panel',
    { width: 604, height: 786, title: 'title', close: 'btn' },
    list('tabs', { x: 98, y: 46, layout: row({ hgap: 0 }), itemRenderer: () => PoolTab }),
    scrollList('bar', 'list', {
      x: 30,
      y: 114,
      width: 548,
      height: 624,
      layout: tile({ cnum: 4, hgap: 5, vgap: 5 }),
      itemRenderer: () => RolePic2,
    }),
    image('img', { source: 'kit_json.raise', angle: 180, x: 314, y: 770, width: 24, height: 22, touchEnabled: false }),
    closeHint('lb'),
  ),
);

/** High draws, the tavern, normal draws. */
const tabs: TabRecord[] = [2, 1, 0].map((idx) => ({ idx, txt: String(1002920 + idx) }));
/** So many heroes are in view at once. */
const FITTING = 16;

/** Who can come by which way. */
export class RecruitViewPanel extends skinned(Dialog, RecruitViewPanelSkin) {
  static get instance(): RecruitViewPanel {
    return single(RecruitViewPanel);
  }

  protected override closeParts = ['btn'];
  protected override lift = 0;
  protected override texts = { title: 1002918, lb: 1000160 };
  /** The pool on show. */
  lastIdx = -1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.tabs.dataProvider = tabs;
    this.tabs.on(TAP, ({ target }: Touch) => {
      const tab = closest(target, PoolTab);
      if (tab) this.showPool(tab.data.idx);
    });
    this.list.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, RolePic2);
      if (cell) RoleTip.instance.show(UnitDefinition.instance.getHero((cell.data as { heroId: number }).heroId));
    });
  }

  override show(pool: number): void {
    super.show();
    this.showPool(pool);
  }

  private showPool(pool: number): void {
    if (pool !== this.lastIdx) {
      this.lastIdx = pool;
      const { recruitHeros0, recruitHeros1, recruitHeros2 } = UnitDefinition.instance;
      const heroes = [recruitHeros0, recruitHeros1, recruitHeros2][pool];
      this.list.dataProvider = heroes;
      this.bar.scrollV = 0;
      this.img.visible = heroes.length > FITTING;
    }
    for (const tab of this.tabs.cellsOf(PoolTab)) tab.showState();
  }
}
