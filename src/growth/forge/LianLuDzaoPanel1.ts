/*
 * Lets the player tick stages of blueprints in a popup. A tap changes the list in LianLuData at
 * once, and the boxes are drawn from that list. The button sends the whole list to the server,
 * whose answer replaces it and makes the furnace offer its things again.
 */
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { card, SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, checkBox, label, list } from '../../engine/kit';
import { tile } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BLUEPRINT } from '../../player/bag/rules';
import { LianLuData } from './LianLuData';
import { LianLuDzaoCchEvent } from './LianLuEvents';

/**
 * The children take no touches, so the box never toggles by itself. The tap goes to the row, and
 * refresh sets the box from the stored marks.
 */
const LianLuDzaoRender4Skin = skin(
  'LianLuDzaoRender4Skin',
  { width: 126, height: 104, touchChildren: false },
  card({}),
  checkBox('box', { centerX: 0, y: 14 }),
  label('nameLb', { look: 'onPaper', x: 8, y: 64, width: 110, align: 'center', fit: true }),
);

/** A stage with a box to tick. Blueprints of ticked stages are offered for melting. */
class LianLuDzaoRender4 extends skinned(ListRenderer<number>, LianLuDzaoRender4Skin) {
  protected refresh(): void {
    this.nameLb.text = getLanguage(1003292 /* {0}阶图纸 */, this.data);
    this.box.selected = LianLuData.instance.numAll.includes(this.data);
  }
}

const LianLuDzaoPanel1Skin = skin(
  'LianLuDzaoPanel1Skin',
  SCREEN,
  popup(
    'panel',
    { height: 554, textId: 1003291 /* 图纸设置 */ },
    // “勾选的图纸，会自动放入炼炉”
    label({ look: 'noteOnPaper', left: 24, right: 24, y: 50, align: 'center', fit: true, textId: 1003297 }),
    list('list', {
      x: 28,
      y: 90,
      layout: tile({ cnum: 4, hgap: 8, vgap: 8 }),
      itemRenderer: () => LianLuDzaoRender4,
    }),
    button('btn', { centerX: 0, bottom: 30, width: 240, textId: 1003293 /* 保存 */ }),
  ),
);

/** Lets the player mark stages whose blueprints the furnace offers to melt. */
export class LianLuDzaoPanel1 extends skinned(Dialog, LianLuDzaoPanel1Skin) {
  static get instance(): LianLuDzaoPanel1 {
    return single(LianLuDzaoPanel1);
  }

  protected override lift = 20;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const forge = LianLuData.instance;
    // One listener serves all rows: it climbs from the touched object to the row around it and
    // takes that row's stage.
    this.list.on(TAP, ({ target }: Touch) => {
      const stage = closest(target, LianLuDzaoRender4)?.data;
      // A tap in a gap between rows finds no row and changes nothing.
      if (!stage) return;
      const isMarked = forge.numAll.includes(stage);
      // A new array is made each time instead of changing the old one. With [2, 3] marked, a tap
      // on 3 leaves [2], and a tap on 4 gives [2, 3, 4].
      forge.numAll = isMarked ? forge.numAll.filter((one) => one !== stage) : [...forge.numAll, stage];
      // The marks are a plain field that notifies nobody, so the rows must be told to read them
      // again.
      this.list.dataProvider.refresh();
    });
    this.btn.on(TAP, () => {
      this.hide();
      // Sends all marked stages, not just the changed ones. An empty list is sent as well and
      // means that no stage is marked.
      MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuDzaoCchEvent({ targetPid: forge.numAll }));
    });
  }

  override show(): void {
    super.show();
    // This gives a stage for each blueprint in the tables, owned or not, so the same stage can
    // come up many times.
    const stages = ItemDefinition.instance.getVo1(BLUEPRINT).map(({ e_stage }) => e_stage);
    // The set leaves each stage once, and the comparison sorts by number: [10, 2, 2, 1] becomes
    // [1, 2, 10]. Without it 10 would come before 2, as text.
    this.list.dataProvider = [...new Set(stages)].sort((a, b) => a - b);
  }
}
