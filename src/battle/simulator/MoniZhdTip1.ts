import { Wars } from '../../config/wars';
import { SCENE_ID_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { SceneManager } from '../../core/ui/SceneManager';
import { inMiddle, paperInner, SCREEN } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { button, group, label, list, scroller } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { single } from '../../engine/single';
import { bundle, skin, skinned } from '../../engine/skin';
import { newHero } from '../../player/hero/HeroVo';
import { UnitDefinition } from '../../player/hero/tables';
import { WarData } from '../WarData';
import { WarExitEvent } from '../WarEvents';
import { MoniZhdData, type MoniZhdInfoVo1 } from './MoniZhdData';

const ROW_HEIGHT = 26;
/** Pixels above each list, and below it. */
const LIST_HEAD = 72;
const LIST_GAP = 20;

/** Columns for the three values of a row. */
const columns = (look: 'noteOnPaper' | 'onPaper') => {
  const place = (x: number) => ({ look, size: 20, x, width: 124, align: 'right', fit: true }) as const;
  return [place(156), place(282), place(408)] as const;
};

const MoniZhdRender1Skin = skin(
  'MoniZhdRender1Skin',
  { width: 544, height: 23, touchEnabled: false, touchChildren: false },
  label('fighter', { look: 'onPaper', size: 20, x: 12, width: 150, fit: true }),
  label('damage', columns('onPaper')[0]),
  label('perSecond', columns('onPaper')[1]),
  label('healed', columns('onPaper')[2]),
);

/** A fighter's damage, damage each second, and healing. */
class MoniZhdRender1 extends skinned(ListRenderer<MoniZhdInfoVo1>, MoniZhdRender1Skin) {
  protected refresh(): void {
    const { heroId, type, dmg, dmgSec, rehp } = this.data;
    const units = UnitDefinition.instance;
    this.fighter.text = (type ? units.getMonster(heroId) : newHero(heroId)).name;
    this.damage.text = dmg;
    this.perSecond.text = dmgSec;
    this.healed.text = rehp;
  }
}

const block = <G extends string, L extends string>(name: G, rows: L, side: string, color: string) =>
  group(
    name,
    { width: 544 },
    paperInner({ x: 0, width: 544, top: 0, bottom: 0 }),
    label({ look: 'onPaper', size: 20, color, x: 12, y: 16, text: side }),
    ...['总伤害', '每秒', '治疗'].map((text, k) => label({ ...columns('noteOnPaper')[k], y: 16, text })),
    list(rows, { y: 48, itemRenderer: () => MoniZhdRender1, layout: column({ vgap: 3 }) }),
  );

const MoniZhdTip1Skin = skin(
  'MoniZhdTip1Skin',
  SCREEN,
  popup(
    'panel',
    { height: 620, centerY: -60, title: 'title', stays: true },
    scroller(
      'bar',
      { x: 20, y: 52, width: 544, height: 548, horizontal: false },
      group(
        'sides',
        {},
        bundle(block('own', 'ownRows', '我方', '#00727c'), block('foes', 'foeRows', '敌方', '#9a1a1a')),
      ),
    ),
  ),
  inMiddle(
    1136,
    button('closeBtn', { kind: 'second', x: 100, y: 850, width: 204, height: 72, text: '关闭' }),
    button('againBtn', { x: 336, y: 850, width: 204, height: 72, text: '再战一次' }),
  ),
);

/** The outcome of a simulated fight. */
export class MoniZhdTip1 extends skinned(Dialog, MoniZhdTip1Skin) {
  static get instance(): MoniZhdTip1 {
    return single(MoniZhdTip1);
  }

  protected override lift = 60;
  protected override shade = '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.closeBtn.on(TAP, () => this.hide());
    this.againBtn.on(TAP, () => {
      this.hide();
      simulate();
    });
  }

  /** Leaves the simulated fight, and shows its outcome. */
  update(): void {
    MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
    this.show();
  }

  override show(): void {
    super.show();
    const { zhdTime, zhdList, zhdList1 } = MoniZhdData.instance;
    this.title.text = `战斗总时长：${zhdTime}秒`;
    this.ownRows.dataProvider = zhdList;
    this.foeRows.dataProvider = zhdList1;
    this.own.height = zhdList.length * ROW_HEIGHT + LIST_HEAD;
    this.foes.height = zhdList1.length * ROW_HEIGHT + LIST_HEAD;
    this.foes.y = this.own.height + LIST_GAP;
    this.sides.height = this.foes.y + this.foes.height + 30;
    this.bar.scrollV = 0;
  }
}

/** Lets both sides fight as they are set up. */
export function simulate(): void {
  WarData.instance.warType = Wars.simulator;
  SceneManager.instance.showScene(SCENE_ID_WAR);
}
