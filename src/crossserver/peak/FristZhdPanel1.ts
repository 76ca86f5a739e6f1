/*
 * Shows the player's segment, score, season time, chests and chosen heroes, and starts or cancels
 * the search for an opponent. Requests go out through ask, and the panel redraws when FristZhdData
 * notifies it, so a tap does not change the display by itself. The shared field pptime decides the
 * mode: above 0 a search is running and its countdown replaces the badge, otherwise the segment is
 * shown. Opening the tab resets pptime before it asks for the state, and leaving it during a
 * search sends the cancel request.
 */
import { ActivityData } from '../../activity/hub/ActivityData';
import { Chests } from '../../config/chests';
import { Halls } from '../../config/halls';
import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { HEADER, inMiddle, lacquer, paper, SCREEN, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, group, image, label, list, progressBar, richLabel, tile } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { DAY, HOUR } from '../../engine/units';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { withValue } from '../../widgets/withValue';
import { fightBox } from '../FightBox';
import { FristZhdData } from './FristZhdData';
import { FristZhdBoxEvent, FristZhdEvent, FristZhdEvent4, FristZhdppEvent } from './FristZhdEvents';
import { FristZhdRolePanel } from './FristZhdRolePanel';
import { FristZhdRzhPanel } from './FristZhdRzhPanel';
import { FristZhdPic } from './peakCells';
import { POOL } from './rules';
import { fristZhdDefinition } from './tables';

/**
 * Shown when the countdown of a search has run out.
 */
const NOBODY = 100264 /* 这会儿没有合适的… */;
/**
 * Used twice: on the button below the countdown, and on the search button while a search lasts.
 */
const CANCEL = 1007954 /* 取消匹配 */;
/** Milliseconds for which the search button ignores further taps. */
const REST_TIME = 2000;
/** Vertical middle of the badge in pixels. The clip of a search plays there, too. */
const BADGE_MIDDLE = 322;

/**
 * Stretches a label over the full width of its parent, so that its text stays in the middle at any
 * length.
 */
const centred = { left: 0, right: 0, align: 'center' } as const;

/**
 * The parts that depend on the mode or on the score start invisible: the countdown and its button
 * wait for a search, the score bar for a known segment.
 */
const FristZhdPanel1Skin = skin(
  'FristZhdPanel1Skin',
  { ...SCREEN, touchThrough: true },
  lacquer(
    { y: HEADER + 8, height: 84 },
    richLabel('state', { look: 'note', x: 18, y: 14, width: 170, fit: true }),
    label({ look: 'note', x: 166, y: 14, textId: 1007907 /* 赛季剩余 */ }),
    label('seasonEnd', { look: 'note', color: '#ffffff', x: 256, y: 14, width: 130, fit: true }),
    richLabel('hours', { look: 'note', x: 18, y: 46, width: 368, fit: true }),
    button('recordBtn', { kind: 'second', x: 396, y: 11, width: 104, textId: 1007910 /* 战报 */ }),
    button('ruleBtn', { kind: 'second', x: 504, y: 11, width: 104, textId: 1007911 /* 规则 */ }),
  ),
  inMiddle(
    1136,
    group(
      'segment',
      { left: 0, right: 0, y: 0, height: 1136, touchEnabled: false },
      image('badge', { centerX: 0, y: BADGE_MIDDLE - 104, width: 240, height: 208 }),
      label('tier', { look: 'heading', size: 46, ...centred, y: 424 }),
      progressBar('hp', { centerX: 0, y: 488, width: 356, height: 34, visible: false }),
      image('flame', { source: '265_json.flame', x: 250, y: 528, width: 34, height: 34, visible: false }),
      label('streak', { look: 'heading', size: 24, x: 288, y: 530 }),
    ),
    label('cdLb', { look: 'heading', size: 46, ...centred, y: 470, visible: false }),
    button('cancelBtn', {
      kind: 'second',
      centerX: 0,
      y: 522,
      width: 160,
      height: 56,
      textId: CANCEL,
      visible: false,
    }),
  ),
  paper(
    { bottom: TABS, height: 322 },
    list('list', {
      x: 62,
      y: 20,
      scaleX: 0.92,
      scaleY: 0.92,
      itemRenderer: () => FristZhdPic,
      layout: tile({ cnum: 5, hgap: 21, vgap: 27 }),
    }),
    fightBox('box', { x: 18, y: 224, width: 164 }),
    button('heroesBtn', {
      kind: 'second',
      x: 194,
      y: 236,
      width: 156,
      height: 68,
      textId: 1007905 /* 出战名册 */,
    }),
    button('searchBtn', { x: 358, y: 230, width: 236, height: 76 }),
  ),
);

/**
 * Sends a request under the id of the peak battles. It returns nothing; results are seen through
 * the notifications of FristZhdData.
 */
const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, event);

/** The player's score, the heroes to bring, and the search for an opponent. */
export class FristZhdPanel1 extends skinned(UIPanel, FristZhdPanel1Skin) {
  /**
   * Stops the running countdown of the search; undefined while none runs.
   */
  private stopTick?: () => void;
  /**
   * False for REST_TIME after a request to search or cancel, so that quick taps do not send
   * several.
   */
  private isArmed = true;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const peak = FristZhdData.instance;
    this.hear(peak, ['update'], () => this.refresh());
    this.hear(peak, ['drawUpdate'], () => this.drawUpdate());
    this.hear(peak, ['roleupdate1'], () => this.showHeroes());
    this.hear(peak, ['pipeipdate'], () => this.showSearch());
    this.recordBtn.on(TAP, () => FristZhdRzhPanel.instance.show());
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1007942 /* 一 带上{0}，… */, 6));
    this.heroesBtn.on(TAP, () => FristZhdRolePanel.instance.show());
    // Both buttons share one handler, which starts or cancels depending on whether a search is
    // running.
    for (const button of [this.searchBtn, this.cancelBtn]) button.on(TAP, this.search, this);
    this.box.on('take', (idx: number) => ask(new FristZhdBoxEvent({ idx })));
    this.list.on(TAP, ({ target }: Touch) => {
      // A tap in the gap between two cells does nothing. During a search the heroes are closed to
      // changes here too, just as heroesBtn is disabled.
      if (closest(target, FristZhdPic) && !this.isSearching) FristZhdRolePanel.instance.show();
    });
    // Fills the chests and the hero cells from the data at hand, without waiting for the first
    // notification.
    this.drawUpdate();
    this.showHeroes();
  }

  override show(): void {
    super.show();
    this.isArmed = true;
    // Has to come before showSearch, which would otherwise take a leftover time for a running
    // search.
    FristZhdData.instance.pptime = 0;
    this.showSearch();
    ask(new FristZhdEvent());
    // Remembers the last value of startime, so that the state is asked for once when it drops to
    // 0, and not on each later tick.
    let wait = FristZhdData.instance.startime;
    this.tick(() => {
      const { startime } = FristZhdData.instance;
      // The peak battles have just opened, and the player can search now.
      if (wait && !startime) ask(new FristZhdEvent());
      wait = startime;
    });
  }

  /** The search ends when the player leaves this tab. */
  override hide(): void {
    // A panel that is not on display has no search of its own to cancel, so hiding it again sends
    // nothing.
    if (this.parent && this.isSearching) {
      FristZhdData.instance.bol1 = true;
      ask(new FristZhdEvent4());
    }
    super.hide();
  }

  /**
   * Derived from pptime instead of being kept in a flag, so the mode cannot drift apart from the
   * countdown.
   */
  private get isSearching(): boolean {
    return FristZhdData.instance.pptime > 0;
  }

  private refresh(): void {
    const { open, code, lianshNum } = FristZhdData.instance;
    const state = getLanguage(open ? 1007902 /* 进行中 */ : 1007903 /* 未开始 */);
    this.state.runs = withValue(getLanguage(1007901 /* 状态 */), state);
    const hours = tunedText(Tuning.peakHours).split(';').join('  ');
    this.hours.runs = withValue(getLanguage(1007909 /* 每日 */), hours);
    this.showSeason();
    this.streak.text = lianshNum > 0 ? getLanguage(1007953 /* {0}连胜 */, lianshNum) : '';
    this.flame.visible = lianshNum > 0;
    // Without a segment for this score, badge, name and bar stay as they were.
    const segment = fristZhdDefinition.instance.getVo1(code);
    if (segment) {
      const { picture, segment_name, score_min, score_max, max_segment } = segment;
      this.badge.source = `265_json.${picture}`;
      this.tier.text = segment_name;
      this.hp.visible = true;
      // The bar begins at the last score of the segment below, or at 0.
      const below = score_min ? score_min - 1 : 0;
      // If a segment went from 101 to 200, a score of 150 would give below = 100, a bar of 50 out
      // of 100 and the text 150/200. The highest segment has no upper goal, so its bar is full and
      // the text is the score alone.
      const [value, maximum] = max_segment ? [1, 1] : [code - below, score_max - below];
      assign(this.hp, { value, maximum, text: max_segment ? String(code) : `${code}/${score_max}` });
    }
    this.drawUpdate();
    this.showHeroes();
    this.showSearch();
  }

  private showSeason(): void {
    // Exactly one day or less is shown as a running time, more as days and hours: 30 hours become
    // 1 day and 6 hours.
    const text = (ms: number) => {
      if (ms <= 0) return getLanguage(1007903 /* 未开始 */);
      if (ms <= DAY) return TimeUtil.format(ms, true);
      return getLanguage(1007908 /* {0}天{1}小… */, Math.floor(ms / DAY), Math.floor((ms % DAY) / HOUR));
    };
    // Without an entry for the activity the end time counts as 0.
    countDown(this.seasonEnd, ActivityData.instance.actList[Halls.peak]?.endTime ?? 0, { text });
  }

  private showHeroes(): void {
    const { xuanzRoles } = FristZhdData.instance;
    // Fills up to POOL places with undefined, so that a place without a hero still gets its cell.
    this.list.dataProvider = Array.from({ length: POOL }, (_, k) => xuanzRoles[k]);
  }

  private drawUpdate(): void {
    const { useChallengeNum, reward } = FristZhdData.instance;
    this.box.show(Chests.matches, useChallengeNum, reward);
  }

  private search(): void {
    if (!this.isArmed) return;
    const { open, xuanzRoles } = FristZhdData.instance;
    // These conditions hold for starting. A running search can be cancelled even if the battles
    // have closed meanwhile.
    if (!this.isSearching && (!open || xuanzRoles.length < POOL)) {
      // If both conditions fail, the message about too few heroes wins. The return leaves isArmed
      // true, so the next tap is answered at once.
      ErrorCode.addCode(xuanzRoles.length < POOL ? Codes.fewEnlisted : Codes.peakClosed);
      return;
    }
    ask(this.isSearching ? new FristZhdEvent4() : new FristZhdppEvent());
    this.isArmed = false;
    this.after(REST_TIME, () => {
      this.isArmed = true;
    });
  }

  /** Shows the search while it lasts, and the score before and after it. */
  private showSearch(): void {
    const { isSearching } = this;
    // This method runs at each notification, so the old countdown must stop first, or several
    // would run side by side.
    this.stopTick?.();
    this.stopTick = isSearching ? this.tick(() => this.countSearch()) : undefined;
    this.segment.visible = !isSearching;
    this.cdLb.visible = this.cancelBtn.visible = isSearching;
    // Set here as well, so that the time is right before the first tick.
    this.cdLb.text = FristZhdData.instance.pptime;
    UIUtil.showMc(this.grpMid, isSearching ? 'ppwangjia' : '', { name: 'search', x: 320, y: BADGE_MIDDLE, index: 0 });
    this.heroesBtn.enabled = !isSearching;
    this.searchBtn.text = getLanguage(isSearching ? CANCEL : 1007904 /* 开始匹配 */);
  }

  /**
   * Runs at each tick of a search. When pptime has reached 0, it reports that nobody was found,
   * and showSearch then stops the tick, so the message comes once. If showSearch runs for another
   * reason after pptime became 0, the tick ends there and no message appears.
   */
  private countSearch(): void {
    if (this.isSearching) {
      this.cdLb.text = FristZhdData.instance.pptime;
      return;
    }
    ErrorCode.addCode(NOBODY, undefined, { color: 0x72df36 });
    this.showSearch();
  }
}
