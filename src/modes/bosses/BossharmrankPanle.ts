import { WarData } from '../../battle/WarData';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { lacquer, leftButton, rightButton } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { label, list, scroller } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { rankMark } from '../../widgets/ranks/RankRow';
import { BossData, type BossRank } from './BossData';

const LIST_WIDTH = 206;
/** Height of the ground when only the player's own line is visible. */
const FOLDED_HEIGHT = 74;
/** Height of each further line. */
const LINE_HEIGHT = 28;
/** Most lines that are visible at once. With more lines, the ground would cover the heads of the team. */
const LINES_IN_VIEW = 5;
/** Milliseconds after which a ranking that has opened with the window folds by itself. */
const FOLDING_DELAY = 9000;
/** Milliseconds for which a hero's great skill is announced in the place of the ranking. */
const ANNOUNCEMENT_TIME = 1250;
/** With more players than this, the list leaves out the player's own line, which always shows beside the list. */
const LONG_LIST = 10;
const colours = ['#ffcc00', '#d055f9', '#0096fa'];

const isOwn = ({ pid }: BossRank): boolean => String(pid) === String(RoleData.instance.pid);

const BossHarmrankRenderSkin = skin(
  'BossHarmrankRenderSkin',
  { width: LIST_WIDTH - 16, height: 26, touchEnabled: false, touchChildren: false },
  rankMark('mark', { x: 0, y: -2, width: 28, height: 28 }),
  label('namelb', { look: 'count', size: 18, x: 30, y: 3, width: 84, fit: true }),
  label('dmg', { look: 'count', size: 18, right: 4, y: 3, width: 72, align: 'right', fit: true }),
);

/** A player in the fight, with the damage so far. */
class BossHarmrankRender extends skinned(ListRenderer<BossRank>, BossHarmrankRenderSkin) {
  protected override childrenCreated(): void {
    assign(this.mark.medal, { width: 26, height: 26 });
    this.mark.number.setLooks({ look: 'count', size: 18 });
  }
  protected refresh(): void {
    const { rank, name, dmg } = this.data;
    this.mark.show(rank);
    this.namelb.text = name;
    this.dmg.text = AutoUtil.getNumberStr(dmg);
    this.namelb.color = this.dmg.color = colours[rank - 1] ?? '#ffffff';
  }
}

/** The player's own line below the list. */
class OwnRank extends BossHarmrankRender {
  protected override refresh(): void {
    super.refresh();
    this.namelb.color = this.dmg.color = '#ffffff';
  }
}

const BossharmrankPanleSkin = skin(
  'BossharmrankPanleSkin',
  { width: LIST_WIDTH, height: FOLDED_HEIGHT, touchThrough: true },
  lacquer('bg', { x: 0, width: LIST_WIDTH, height: FOLDED_HEIGHT }),
  label('lb', { look: 'heading', size: 20, x: 12, y: 8, width: 140, textId: 1001815 /* 伤害排行 */ }),
  leftButton('upbtn', { x: 162, y: 3, width: 38, height: 38 }),
  rightButton('downbtn', { x: 162, y: 3, width: 38, height: 38 }),
  scroller(
    'bar',
    { x: 8, y: 42, width: LIST_WIDTH - 16, horizontal: false },
    list('list', { itemRenderer: () => BossHarmrankRender, layout: column({ vgap: 2 }) }),
  ),
  list('groupmy', { x: 8, itemRenderer: () => OwnRank }),
);

/** The ranking of all players during a fight against a boss. */
export class BossharmrankPanle extends skinned(UIPanel, BossharmrankPanleSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    this.display(BossData.instance, ['harmrank'], this.showRanking);
    this.watch(WarData.instance, ['skillNameChange'], this.giveWay);
    this.upbtn.on(TAP, () => this.fold(true));
    this.downbtn.on(TAP, () => this.fold(false));
  }

  override onResizePanel(): void {
    this.position.set(8, 166);
  }

  /** Called when a fight begins. */
  override show(): void {
    const bosses = BossData.instance;
    bosses.bossList = [];
    this.fold(false);
    super.show();
    if (bosses.paihnangBol) this.after(FOLDING_DELAY, () => this.fold(true), 'fold');
    bosses.paihnangBol = false;
  }

  /** Hides the ranking while a hero announces a great skill there. */
  private giveWay(): void {
    this.alpha = 0;
    this.after(
      ANNOUNCEMENT_TIME,
      () => {
        this.alpha = 1;
      },
      'band',
    );
  }

  /** Folds or opens the ranking. After this, it no longer folds by itself. */
  private fold(isFolded: boolean): void {
    this.callOff('fold');
    this.upbtn.visible = this.bar.visible = !isFolded;
    this.downbtn.visible = isFolded;
    this.fit();
  }

  /** Fits the ground to the number of lines. */
  private fit(): void {
    const lines = Math.min(LINES_IN_VIEW, this.list.dataProvider.length);
    this.bar.height = LINE_HEIGHT * lines;
    this.bg.height = FOLDED_HEIGHT + (this.bar.visible ? LINE_HEIGHT * lines : 0);
    this.groupmy.y = this.bg.height - 34;
  }

  private showRanking(): void {
    const { bossList } = BossData.instance;
    this.list.dataProvider = bossList.filter((boss) => bossList.length <= LONG_LIST || !isOwn(boss));
    this.groupmy.dataProvider = bossList.filter(isOwn);
    this.fit();
  }
}
