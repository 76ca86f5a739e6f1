/*
 * Shows the chosen server and starts the game, either on a tap or by itself where `entersAtOnce`
 * says so. Setup that happens once is done in `childrenCreated`, while `show` decides how a visit
 * begins. In the test build it connects to a configured address and signs in with a typed account.
 * Otherwise it follows `LoginData`: `update` redraws the server and writes its id and address for
 * the login, and `loginBtnChange` frees the start button after a failure.
 */
import { MovieClip } from '../core/anim/MovieClip';
import { CORE, UI_ID_GONGGAO } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { SocketService } from '../core/net/SocketService';
import { getConfig, isTestBuild } from '../core/startup/config';
import { Main } from '../core/startup/Main';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { ListRenderer } from '../core/ui/ListRenderer';
import { LoadingComponent, showLoading } from '../core/ui/LoadingComponent';
import { atTop, inMiddle, lacquer, SCREEN, screenBackdrop } from '../core/ui/style';
import { UIPanel } from '../core/ui/UIComponent';
import { UIManager } from '../core/ui/UIManager';
import { assign } from '../engine/assign';
import { closest, TAP, type Touch } from '../engine/component';
import { area, button, column, group, image, label, list, richLabel, textInput } from '../engine/kit';
import { platform } from '../engine/platform';
import { setProps, skin, skinned } from '../engine/skin';
import { reportRoleStatus } from '../player/channel';
import { GongGaoData } from '../social/notice/GongGaoData';
import { GuideManager } from '../widgets/GuideManager';
import { ChooseServerList, stateImage } from './ChooseServerList';
import { entersAtOnce, hasAccount, startGame } from './connect';
import { LoginData } from './LoginData';
import { LoginEvent } from './LoginEvents';
import { openAgreement, UserAgreement1 } from './UserAgreement';

/**
 * With `touchChildren` off, a tap lands on the row itself and not on its label.
 */
const AddressRenderSkin = skin(
  'AddressRenderSkin',
  { width: 400, height: 60, touchChildren: false },
  lacquer({ x: 0, width: 400, height: 56 }),
  label('nameLb', { left: 20, right: 20, top: 0, bottom: 4, verticalAlign: 'middle', fit: true }),
);

/** A socket address of the test build. */
class AddressRender extends skinned(ListRenderer<string>, AddressRenderSkin) {
  protected refresh(): void {
    this.nameLb.text = this.data;
  }
}

/** Lines that some channels have to show. */
const legalLine = <N extends string>(name: N, y: number) =>
  label(name, { look: 'note', size: 18, y, left: 0, right: 0, align: 'center', visible: false });

/**
 * The input `typed` lies over the label `account` and is hidden outside the test build. `lb3`,
 * `lb4` and `lb5` share one height, as each belongs to a different channel; they start hidden
 * until `showLegalLines` picks.
 */
const LoginPanelSkin = skin(
  'LoginPanelSkin',
  { ...SCREEN, touchThrough: true },
  screenBackdrop('1bg_jpg'),
  inMiddle(
    1136,
    area('startBtn', { x: 100, y: 902, width: 440, height: 84 }),
    group(
      'server',
      { x: 80, y: 986, width: 480, height: 74 },
      lacquer({ x: 0, width: 480, height: 74 }),
      image('stateSign', { x: 20, y: 19 }),
      label('account', { look: 'heading', x: 92, y: 0, width: 240, height: 68, verticalAlign: 'middle', fit: true }),
      textInput('typed', { x: 88, y: 10, width: 246, height: 52, maxChars: 6 }),
      button('serverBtn', { x: 358, y: 8, width: 112, height: 56, kind: 'second', text: '换服' }),
    ),
    group(
      'userGroup',
      { x: 60, y: 1056, width: 520, height: 44 },
      image('box', { source: 'kit_json.checkOff', width: 40, height: 40 }),
      image('agreed', { source: 'kit_json.checkOn', width: 40, height: 40, touchEnabled: false }),
      richLabel('user', { look: 'note', x: 50, width: 470, height: 40, verticalAlign: 'middle', fit: true }),
    ),
    legalLine('lb3', 1104),
    legalLine('lb4', 1104),
    legalLine('lb5', 1104),
    legalLine('tel', 1080),
    list('list', { x: 120, y: 300, itemRenderer: () => AddressRender, layout: column({ vgap: 8 }) }),
  ),
  atTop(
    button('ageBtn', { x: 20, y: 24, kind: 'plain', up: 'age_12' }),
    label('age', { look: 'heading', x: 100, y: 40, text: '18+', visible: false }),
    button('tip', { y: 24, kind: 'plain', up: 'login_notice' }),
    button('backBtn', { x: 560, y: 24, kind: 'plain', up: 'kit_json.back' }),
  ),
);

/** Milliseconds until another tap on the start button counts. */
const START_PAUSE = 5000;
/**
 * Replaces `START_PAUSE` on the channel `PF_ZEB`.
 */
const LONG_PAUSE = 9000;

/** The chosen server, the way to another, and the button that starts the game. */
export class LoginPanel extends skinned(UIPanel, LoginPanelSkin) {
  /** When the last tap counted. */
  private tappedAt = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Index 1 puts the animation above the group's first child and below the others, so that it
    // doesn't cover the texts and buttons.
    this.grpMid.addChildAt(setProps(new MovieClip('zjm'), { x: 320, y: 560 }), 1);
    this.startBtn.addChild(setProps(new MovieClip('dianjikaishi'), { x: 220, y: 8 }));
    this.tip.text = getLanguage(1005500 /* 公告 */);
    this.showAgreements();
    this.showLegalLines();
    this.placeButtons();
    // A missing setting gives a list with one empty address, not an empty list, because splitting
    // an empty text yields one entry. `show` reads entry 0, so this has to be filled before it
    // runs.
    this.list.dataProvider = String(getConfig('serviceList') ?? '').split(',');
    this.list.visible = isTestBuild() && !!getConfig('showServerList');
    this.typed.visible = isTestBuild();
    this.listen();
    if (!Main.isCWE) Main.sendToApp('startGame');
  }

  override show(): void {
    super.show();
    this.y = globalThis.isOrnPfWidth ? -50 : 0;
    if (isTestBuild()) {
      this.typed.text = platform.storage.get('account') ?? '';
      LoginData.instance.url = this.list.dataProvider.getItemAt(0);
      // With the list hidden nobody can pick an address, so the first one is used at once. With
      // the list visible, the connection waits for a tap on a row.
      if (!this.list.visible) this.connect(0);
      return;
    }
    // Stays off until `update` runs and switches it on again.
    this.serverBtn.touchEnabled = false;
    // The list of servers can arrive before the panel listens. The direct calls to `update` and
    // `allowStart` therefore pick up the present state, and the listeners handle later changes.
    this.after(200, () => {
      const login = LoginData.instance;
      this.update();
      this.hear(login, ['update'], () => this.update());
      this.allowStart();
      this.hear(login, ['loginBtnChange'], () => this.allowStart());
    });
  }

  /** Some channels want players to tick the agreement each time. */
  private showAgreements(): void {
    const { PF_KAV_MIN, PF_VAN, PF_OKA1, PF_RUN, PF_DAV, PF_SOLT1 } = Main;
    // `start` reads this visibility too: where the group is hidden, the game starts without a
    // tick.
    this.userGroup.visible =
      Main.VERSION(PF_KAV_MIN, PF_VAN, PF_OKA1, PF_RUN, PF_DAV, PF_SOLT1) || Main.isDAV || Main.isCWE;
    const linked = { underline: true, color: '#72df37' };
    this.user.runs = [
      { text: getConfig('lan11') },
      { text: getConfig('lan8'), link: '1', ...linked },
      { text: getConfig('lan12'), link: '2', ...linked },
    ];
    // The visibility of this image is the tick itself; no other field stores it. It starts ticked
    // unless `bol` is set, and on `PF_SOLT1` it starts ticked regardless.
    this.agreed.visible = !LoginData.instance.bol || Main.VERSION(PF_SOLT1);
    this.user.on('link', openAgreement);
  }

  private showLegalLines(): void {
    const registration = getConfig('registration');
    // Each row holds a label, the condition for showing it, and its text. `Number` lets `pkg`
    // match as a number or as text.
    const lines = [
      [this.lb3, Main.isDAVApp, registration],
      [this.lb4, Main.VERSION(Main.PF_VAN), registration],
      [this.lb5, Main.VERSION(Main.PF_SOLT1), registration],
      [this.tel, Main.VERSION(Main.PF_OKA1) && Number(Main.loginVars.pkg) === 1205, getConfig('telephone')],
    ] as const;
    for (const [line, isShown, text] of lines) assign(line, { visible: isShown, text });
    this.age.visible = Main.is_ELO;
  }

  /** The notice button moves to the left if the back button needs its place. */
  private placeButtons(): void {
    this.backBtn.visible =
      ((Main.is_ELO || Main.is_nak) && !globalThis.isH5) || Main.isCWE || Main.VERSION(Main.PF_OKA4, Main.PF_RIX);
    this.tip.visible = GuideManager.leads(`1,${UI_ID_GONGGAO}`);
    // Beside a visible back button the notice button sits at 560 - 68 = 492.
    this.tip.x = this.backBtn.visible ? 560 - 68 : 560;
  }

  private listen(): void {
    this.startBtn.on(TAP, this.start, this);
    this.serverBtn.on(TAP, () => ChooseServerList.instance.show());
    this.lb3.on(TAP, () => Main.startFun('toGameICPXT'));
    for (const line of [this.lb4, this.lb5]) {
      line.on(TAP, () => globalThis.open?.(getConfig('registryPage'), '_blank'));
    }
    this.ageBtn.on(TAP, () => UserAgreement1.instance.show());
    this.tip.on(TAP, () => {
      GongGaoData.instance.rewardbol = true;
      UIManager.instance.showUI(UI_ID_GONGGAO);
    });
    // The tick image over the box takes no touches, so a tap on either reaches the box and flips
    // the tick.
    this.box.on(TAP, () => {
      this.agreed.visible = !this.agreed.visible;
    });
    this.backBtn.on(TAP, () => Main.startFun('toLogOut'));
    this.list.on(TAP, ({ target }: Touch) => {
      const address = closest(target, AddressRender);
      // A tap that hit no row leaves the address and the connection as they are.
      if (!address) return;
      LoginData.instance.url = address.data;
      this.connect(1);
    });
  }

  /** Called when the list of servers has come, or the player has chosen another server. */
  private update(): void {
    // Has to come before `showServer`, which locks the children again when the game starts by
    // itself.
    this.touchChildren = this.serverBtn.touchEnabled = this.startBtn.touchEnabled = true;
    this.showServer();
  }

  /** Called after a failed login. */
  private allowStart(): void {
    // The pause between taps still applies: after a quick failure the button reacts again, but
    // `start` ignores taps until the time since `tappedAt` has passed.
    this.startBtn.touchEnabled = true;
  }

  private showServer(): void {
    const login = LoginData.instance;
    const { curVo } = login;
    if (!curVo) return;
    // The login request reads `sid` from here, so this must be written before `enter` is called
    // further down.
    assign(Main.loginVars, { sid: curVo.id, game_area: curVo.name });
    login.setUrl();
    // Changes just the displayed name; `game_area` keeps the real one.
    const isReviewed = Main.VERSION(Main.PF_ZEB) && Number(getConfig('setEnv')) === 1;
    this.account.text = `S${curVo.id} ${isReviewed ? '提审服' : curVo.name}`;
    this.stateSign.source = stateImage(curVo);
    if (Main.VERSION(Main.PF_KAV)) Main.startFun('serverChooseLog');
    if (Main.VERSION(Main.PF_BEX)) reportRoleStatus(1);
    // Where the player has to tap the start button, the loading screen must go, or it would hide
    // the panel.
    if (!entersAtOnce()) {
      LoadingComponent.instance.hide();
      return;
    }
    this.enter();
    this.touchChildren = false;
  }

  private start(): void {
    // Checked before the tap is counted, so a player who ticks the box after the message can start
    // without waiting.
    if (this.userGroup.visible && !this.agreed.visible) {
      ErrorCode.addCode(100203 /* 请先阅读并同意用… */);
      return;
    }
    const now = Date.now();
    // With a pause of 5000, a tap counted at 10000 blocks taps up to and including 15000; one at
    // 15001 counts. Ignored taps don't extend the pause, since `tappedAt` changes only below. Its
    // initial 0 lets the first tap through.
    if (now - this.tappedAt <= (Main.VERSION(Main.PF_ZEB) ? LONG_PAUSE : START_PAUSE)) {
      console.log('登陆频繁!!');
      return;
    }
    this.tappedAt = now;
    // On `PF_TOM` a player without an account is sent to the channel's login first, and
    // `startGame` isn't called for that tap.
    if (isTestBuild()) this.signInTyped();
    else if (Main.VERSION(Main.PF_TOM) && !hasAccount()) Main.startFun('loginPf');
    else this.enter();
  }

  private enter(): void {
    // Once a start is under way the button is locked against a second one. If `startGame`
    // declines, the panel takes touches again.
    if (startGame()) this.startBtn.touchEnabled = false;
    else this.touchChildren = true;
  }

  /** The test build is connected already, and takes any account. */
  private signInTyped(): void {
    const { text } = this.typed;
    if (!text) {
      ErrorCode.addCode(1000 /* 请输入账号 */);
      return;
    }
    showLoading(2);
    LoginData.instance.account = text;
    MvcEventDispatcher.dispatch(CORE, new LoginEvent({ account: text }));
    // `show` puts this text back into the input on the next visit.
    platform.storage.set('account', text);
    this.startBtn.touchEnabled = false;
  }

  private connect(delay: number): void {
    showLoading(2);
    SocketService.instance.close();
    // The address is read when the timer fires, not when it is set, so a choice made in between
    // still counts. The old socket is closed before that.
    this.after(delay, () => SocketService.instance.connectByURL(LoginData.instance.url), 'connect');
  }
}
