/*
 * Lists the duels of one match and leads to their replays. Opening the dialog stores the id of the
 * match in CountryWarData and asks the server for its duels; change signals of that shared data
 * then run showMatch, which fills the list. A tick brings the rows up to date with the clock
 * without filling them again. A tap hands a duel to CountryWarData and switches to the war scene,
 * while a round that has passed leads to the damage ranking instead.
 */
import { WarData } from '../../battle/WarData';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_COUNTRY_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { popup } from '../../core/ui/popup';
import { SceneManager } from '../../core/ui/SceneManager';
import { card, cards, heading, rowList, SCREEN } from '../../core/ui/style';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { rankMark } from '../../widgets/ranks/RankRow';
import { type CountryTeamVo, CountryWarData, DuelState, type Id, isSame } from './CountryWarData';
import { CountryWarGameEvent } from './CountryWarEvents';
import { CountryWarHurtPanel } from './CountryWarHurtPanel';
import { matchHead, showMatchHead } from './matchHead';

/** Alpha of duels that are still to come. */
const LATER_ALPHA = 0.6;
/** Place of the star, beside the winner. */
const STAR = { atk: 72, def: 452 };
/** Text colours on paper. */
const Colors = { usual: 0x4a2412, now: 0xc8301a, own: 0x2f74b8 };

/**
 * The attacker's name ends at 104 + 150 = 254 and the defender's starts at 302, so both keep 10
 * pixels from the picture between them at 264 to 292.
 */
const name = { look: 'onPaper', y: 14, width: 150, fit: true } as const;

const CountryWarGameRenderSkin = skin(
  'CountryWarGameRenderSkin',
  { width: 552, height: 56 },
  card('ground'),
  rankMark('rank', { x: 2, centerY: -1, scaleX: 0.8, scaleY: 0.8 }),
  image('icon', { source: 'kit_json.star', y: 12, width: 30, height: 30, touchEnabled: false }),
  label('attacker', { ...name, x: 104, align: 'right' }),
  image({ source: 'ui_json.ui_7', x: 264, y: 14, width: 28, height: 28, touchEnabled: false }),
  label('defender', { ...name, x: 302 }),
  label('btn', {
    look: 'onPaper',
    size: 20,
    x: 484,
    y: 0,
    width: 64,
    height: 54,
    align: 'center',
    verticalAlign: 'middle',
    underline: true,
    textId: 1006556 /* 回放 */,
  }),
);

/** A duel of the match: to come, playing now, or over, when it can be seen again. */
export class CountryWarGameRender extends skinned(ListRenderer<CountryTeamVo>, CountryWarGameRenderSkin) {
  /**
   * Sets what stays the same for a duel, then leaves all that depends on the clock to update.
   */
  protected refresh(): void {
    const { idx, atk, def, winPid } = this.data;
    const war = CountryWarData.instance;
    this.rank.number.text = idx;
    this.attacker.text = atk && war.getRole(atk.pid)?.name;
    this.defender.text = def && war.getRole(def.pid)?.name;
    // Without a win of the attacker the star goes to the defender's side, even when nobody has won
    // yet. That does no harm, since update hides it until the duel is over.
    this.icon.x = isSame(atk?.pid, winPid) ? STAR.atk : STAR.def;
    this.update();
  }

  /**
   * Runs on each tick as well as from refresh, so it touches nothing but looks that change with
   * the state. A later duel has neither button nor star, the current one has the button, and a
   * finished one has both.
   */
  update(): void {
    const { idx, atk, def } = this.data;
    const state = CountryWarData.instance.getWarState(idx);
    const isNow = state === DuelState.now;
    this.ground.source = isNow ? cards.chosen : state === DuelState.later ? cards.done : cards.open;
    this.alpha = state === DuelState.later ? LATER_ALPHA : 1;
    this.btn.visible = state !== DuelState.later;
    this.icon.visible = this.btn.visible && !isNow;
    const { pid } = RoleData.instance;
    for (const [label, side] of [
      [this.attacker, atk],
      [this.defender, def],
    ] as const) {
      // The player's own colour goes before the colour of the current duel, so players still find
      // themselves while they fight.
      label.color = isSame(side?.pid, pid) ? Colors.own : isNow ? Colors.now : Colors.usual;
    }
  }
}

const CountryWarGamePanelSkin = skin(
  'CountryWarGamePanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 800, title: 'title', textId: 1006529 /* 战况 */, close: 'closeBtn' },
    matchHead(),
    heading('title1', { y: 218, textId: 1006530 /* 逐场对决 */ }),
    rowList('bar', 'list', {
      y: 256,
      height: 436,
      itemRenderer: () => CountryWarGameRender,
      layout: column({ vgap: 4 }),
    }),
    label('note', { look: 'noteOnPaper', x: 16, y: 440, width: 552, align: 'center', textId: 1006564 /* 双方还没… */ }),
    button('watchBtn', { centerX: 0, y: 702, width: 236, height: 76, kind: 'main' }),
  ),
);

/** The duels of a match. Those that the clock hasn't reached are pale. */
export class CountryWarGamePanel extends skinned(Dialog, CountryWarGamePanelSkin) {
  static get instance(): CountryWarGamePanel {
    return single(CountryWarGamePanel);
  }

  protected override lift = 60;
  private teamId: Id = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const war = CountryWarData.instance;
    this.display(war, ['teamsGroupChange', 'update'], this.showMatch);
    this.watchBtn.on(TAP, () => {
      // Matches the caption that showMatch gives the button. While the round runs, a tap works
      // only if duels are being fought and the round on the map is the current one.
      if (war.isPassRound()) CountryWarHurtPanel.instance.show(this.teamId);
      else if (war.isFought && war.round === war.showRound) this.replay(war.nowReportIdx, war.nowReportId);
    });
    // One listener serves all rows. A tap beside the replay label finds a row too, but the second
    // check ignores it.
    this.list.on(TAP, ({ target }: Touch) => {
      const row = closest(target, CountryWarGameRender);
      if (row && target === row.btn) this.replay(row.data.idx, String(row.data.reportId));
    });
  }

  /**
   * The old id has to be compared before it is overwritten below, or the duels of another match
   * would stay until the answer comes.
   */
  override show(teamId: Id): void {
    this.teamId = teamId;
    // Clears the match that was shown before. The server's answer then fills in the new match.
    if (!isSame(CountryWarData.instance.teamId, teamId)) CountryWarData.instance.setMatch({ teamGroups: [] });
    CountryWarData.instance.teamId = teamId;
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_WAR, new CountryWarGameEvent({ id: teamId }));
    this.tick(() => this.updateList());
  }

  /**
   * Without duels the note takes the place of both the list and the button, but the head of the
   * match is still filled.
   */
  private showMatch(): void {
    const war = CountryWarData.instance;
    const isThere = war.fightTeamGroup.length > 0;
    this.note.visible = !isThere;
    this.watchBtn.visible = this.bar.visible = isThere;
    this.list.dataProvider = war.fightTeamGroup;
    const isPast = war.isPassRound();
    showMatchHead(this, war.getTeam(this.teamId), isPast);
    this.watchBtn.text = getLanguage(isPast ? 1006528 /* 伤害榜 */ : 1006512 /* 观战 */);
  }

  /**
   * The war state is set before the loop, because each row asks CountryWarData for its state in
   * update.
   */
  private updateList(): void {
    const war = CountryWarData.instance;
    if (!war.isFought) return;
    war.setWarState();
    for (const row of this.list.cellsOf(CountryWarGameRender)) row.update();
  }

  /**
   * The report and the kind of war are stored before the scene is shown, so that it can find them
   * when it opens.
   */
  private replay(idx: number, reportId: Id): void {
    CountryWarData.instance.set5Report(idx, reportId);
    this.hide();
    WarData.instance.warType = Wars.warDuel;
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }
}
