/*
 * Lists the bosses that all players fight together, one card each, above a foot with the player's
 * tries and a switch for notices. The panel sends a request through the event dispatcher when it
 * opens, every 30 seconds after that and when a countdown ends. The requests return nothing to it:
 * it redraws from BossData when the watched fields there change. A tap on a card's fight button
 * leaves the kind of war and the boss in WarData and then changes the scene.
 */
import { HdAddData } from '../../activity/periods/HdAddData';
import { WarData } from '../../battle/WarData';
import { Periods } from '../../config/periods';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_BOSS } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { SceneManager } from '../../core/ui/SceneManager';
import { helpButton, lacquer, SCREEN, scrollList, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, checkBox, image, label, progressBar } from '../../engine/kit';
import { platform } from '../../engine/platform';
import { part, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { HdAddTimeRender } from '../../widgets/HdAddTimeRender';
import { BossCard, bossCard, bringFigures, CARD, cardList } from './BossCard';
import { BossData, type OpenBoss, peopleBoss } from './BossData';
import { BossPeopleInfoEvent } from './BossEvents';
import { BossRewardPanle } from './BossRewardPanle';
import { Bosses } from './rules';

const POLL_INTERVAL = 30_000;
/** Key under which the device remembers whether the player is told of bosses that come back. "0" means yes. */
export const NOTICES = 'bossState';

/**
 * The health bar, the strip behind the waiting text and nameLb1 share one place on the card. The
 * conditions in refresh keep the bar apart from the other two, so health and a waiting text do not
 * overlap.
 */
const PeopleBossRenderSkin = skin(
  'PeopleBossRenderSkin',
  CARD,
  bossCard,
  progressBar('hp', { x: 22, y: 184, width: 252, height: 34, fill: 'red' }),
  image('wait', { source: 'kit_json.well', x: 22, y: 184, width: 252, height: 34, touchEnabled: false }),
  label('nameLb1', { look: 'gain', size: 20, x: 30, y: 188, width: 236, align: 'center', fit: true }),
  button('fightBtn', { x: 18, y: 234, width: 204, height: 62, textId: 1001801 /* 挑战 */ }),
  helpButton('helpBtn', { x: 228, y: 236, width: 54, height: 54 }),
  image('bonusSign', { x: 6, y: -6, width: 60, height: 60, touchEnabled: false }),
);

/** A boss in the open. Its health falls with the fights of all players. */
export class PeopleBossRender extends skinned(BossCard<OpenBoss>, PeopleBossRenderSkin) {
  protected refresh(): void {
    const { id, bossId, curHp, maxHp, rebornAt, open_level, close_level } = this.data;
    const { level } = RoleData.instance;
    const isAlive = curHp > 0;
    const isReached = level >= open_level;
    // A player whose level is too high for the boss gets nothing from it, and needs no news of it.
    const isOutgrown = level > close_level;
    const isReborn = isReached && !isOutgrown && !isAlive && rebornAt > 0;
    // The order of the tests matters: the level is judged before the health, so a boss that is
    // alive but out of the player's range is not shown as due.
    this.showBoss(peopleBoss(bossId), id, !isReached ? 'closed' : isOutgrown ? 'outgrown' : isAlive ? 'due' : 'beaten');
    const percent = Math.floor((100 * curHp) / maxHp);
    // With 3 of 1000 health left, percent is 0, yet the text says 1%, so a living boss does not
    // read as beaten. 999 of 1000 gives 99%, and 100% needs full health.
    assign(this.hp, { maximum: maxHp, value: curHp, text: `${isAlive ? Math.max(1, percent) : 0}%` });
    this.hp.visible = isAlive && isReached && !isOutgrown;
    this.wait.visible = this.nameLb1.visible = !isReached || isReborn;
    // An outgrown boss keeps its button enabled, alive or not. The tap then takes the same way as
    // a fight, and the player learns of the refusal by a message.
    this.fightBtn.enabled = isOutgrown || (isAlive && isReached);
    this.helpBtn.visible = !isOutgrown;
    this.fightBtn.width = isOutgrown ? 260 : 204;
    // Where no health is shown, the scene reaches down to the button.
    this.scene.height = isOutgrown ? 214 : 152;
    this.stand.y = isOutgrown ? 56 : 0;
    const bonus = HdAddData.instance.getState1(Periods.bosses);
    this.bonusSign.source = bonus && `253_json.${bonus.label}`;
    // Must come before the text is set again. A countdown left from an earlier refresh would
    // otherwise go on writing to the same label.
    stopCountdown(this.nameLb1);
    if (!isReached) this.nameLb1.text = getLanguage(1001804 /* {0}级开启 */, `${open_level}-${close_level}`);
    else if (isReborn) {
      // When the time is up, the card does not change its own data. It asks for the bosses again,
      // and new data brings it back to life.
      countDown(this.nameLb1, rebornAt, {
        text: (left) => TimeUtil.format(left, true) + getLanguage(1001829 /* 后复活 */),
        done: () => MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossPeopleInfoEvent({ refresh: true })),
      });
    }
  }
}

const bonusBadge = part(HdAddTimeRender);

const PeopleBossPanelSkin = skin(
  'PeopleBossPanelSkin',
  { ...SCREEN, touchThrough: true },
  scrollList('bar', 'list', { ...cardList, bottom: TABS + 84, itemRenderer: () => PeopleBossRender }),
  lacquer(
    { bottom: TABS, height: 84 },
    label('triesLb', { look: 'body', x: 22, y: 10, width: 170, fit: true }),
    label('note', { look: 'gain', size: 20, x: 196, y: 13, width: 130, fit: true }),
    label('lb0', { look: 'note', x: 22, y: 46, width: 400, fit: true, textId: 1001840 /* 出手就有奖，最后… */ }),
    checkBox('istrue', { x: 440, y: 24, textId: 1001806 /* 复活提醒 */ }),
  ),
  bonusBadge('renrder', { x: 528, y: 96, visible: false }),
);

/** Bosses in the open, which all players of the game server fight together. */
export class PeopleBossPanel extends skinned(UIPanel, PeopleBossPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.bar.bars = false;
    bringFigures(this, this.bar, this.list);
    this.watch(BossData.instance, ['peopleupdate'], () => {
      this.list.dataProvider = BossData.instance.bossList1;
      this.refresh();
    });
    this.watch(BossData.instance, ['peoplechangeupdate'], () => {
      // Bosses that fall meanwhile keep their places, so that no other one comes under the player's finger.
      const places = this.list.dataProvider.source.map(({ id }) => id);
      const { bossList1 } = BossData.instance;
      // With places 3, 1, 2 and a new order 1, 2, 3, the list stays 3, 1, 2. An id that is not in
      // places gets -1 and moves to the front. toSorted makes a new array, so bossList1 keeps its
      // own order.
      this.list.dataProvider = bossList1.toSorted((a, b) => places.indexOf(a.id) - places.indexOf(b.id));
      this.refresh();
    });
    this.watch(RoleData.instance, ['level'], () => this.list.dataProvider.refresh());
    this.istrue.on('change', (isOn: boolean) => platform.storage.set(NOTICES, isOn ? '0' : '1'));
    this.list.on(TAP, (tap: Touch) => this.tapped(tap));
  }

  override show(): void {
    super.show();
    // On a device without a stored choice, notices start switched on.
    if (platform.storage.get(NOTICES) === undefined) platform.storage.set(NOTICES, '0');
    this.istrue.selected = platform.storage.get(NOTICES) === '0';
    this.ask(true);
    this.repeat(POLL_INTERVAL, () => this.ask(false), 'ask');
  }

  private ask(refresh: boolean): void {
    MvcEventDispatcher.dispatch(UI_ID_BOSS, new BossPeopleInfoEvent({ refresh }));
  }

  /** Shows the tries and the bonus. */
  private refresh(): void {
    const { count, mostTries, recoversAt } = BossData.instance;
    this.triesLb.text = `${getLanguage(1001811 /* 挑战次数 */)} ${count}/${mostTries}`;
    stopCountdown(this.note);
    // With all tries in hand there is nothing to wait for, so the note hides even if recoversAt is
    // set.
    this.note.visible = count < mostTries && recoversAt > 0;
    if (this.note.visible) {
      countDown(this.note, recoversAt, {
        text: (left) => `(${TimeUtil.format(left, true)})`,
        done: () => this.ask(false),
      });
    }
    const bonus = HdAddData.instance.getState1(Periods.bosses);
    this.renrder.visible = !!bonus;
    this.renrder.data = bonus;
  }

  private tapped({ target }: Touch): void {
    const card = closest(target, PeopleBossRender);
    if (!card) return;
    if (target === card.helpBtn) BossRewardPanle.instance.show(card.data, Bosses.open);
    if (target !== card.fightBtn) return;
    if (BossData.instance.count > 0) {
      // Makes the ranking fold by itself some time after the fight opens; BossharmrankPanle.show
      // reads the flag and clears it.
      BossData.instance.paihnangBol = true;
      // Set before the change of scene, which is given only the scene's id.
      assign(WarData.instance, { warType: Wars.openBoss, warMode: card.data.bossId });
      SceneManager.instance.showScene(SCENE_ID_WAR);
    } else ErrorCode.addCode(Codes.noBossAttempts);
  }
}
