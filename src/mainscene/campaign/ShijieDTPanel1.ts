import { TargetData } from '../../activity/targets/TargetData';
import { MovieClip } from '../../core/anim/MovieClip';
import { UI_ID_COUNTRYALL } from '../../core/constants';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { cover } from '../../core/ui/popup';
import { filling, inMiddle, lacquer, SCREEN } from '../../core/ui/style';
import { UIManager } from '../../core/ui/UIManager';
import { Component } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { escapeMarkup } from '../../engine/markup';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { ease, stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { GuaJiXQData } from './GuaJiXQData';
import { BattleDefinition, type BattleVo } from './tables';

const colored = (text: string, color: string): string => `<font color="${color}">${text}</font>`;

/** Called when there are no news to show. The map of the world may wait for them, so it goes on at once. */
function skip(): void {
  TargetData.instance.areaChange = false;
  GuaJiXQData.instance.countryupdate1++;
}

/**
 * The last stage of the city that was taken last. Automatic fights may already be further. At the end of the campaign
 * it is the very last stage.
 */
function cityTaken(): BattleVo | undefined {
  const { dungeonId, isMaxDungeonId, nowBattleVo } = RoleData.instance;
  const table = BattleDefinition.instance;
  const first = isMaxDungeonId ? dungeonId : (table.getNowRewardVo1(nowBattleVo?.city_id ?? 0)?.id ?? 0);
  return table.getVo(first - 1);
}

const ShijieDTPanel1Skin = skin(
  'ShijieDTPanel1Skin',
  SCREEN,
  cover(),
  inMiddle(
    1136,
    lacquer(
      { y: 620, width: 516, height: 84 },
      richLabel('lb', {
        look: 'body',
        size: 30,
        ...filling(24, 0),
      }),
    ),
    button('btn', { centerX: 0, y: 736, width: 216, height: 76, textId: 1000002 /* 确定 */ }),
  ),
);

/** Places of the three heroes before the gate. */
const PLACES = [
  [320, 588],
  [212, 578],
  [428, 578],
];
/** Milliseconds until the first city appears. */
const FIRST_DELAY = 420;
/** Milliseconds from one city to the next. */
const DELAY_BETWEEN = 130;
/** Scale of the city, at which players can read the sign above its gate. */
const CITY_SCALE = 0.76;

/** Tells that the player has taken a city. */
export class ShijieDTPanel1 extends skinned(Dialog, ShijieDTPanel1Skin) {
  static get instance(): ShijieDTPanel1 {
    return single(ShijieDTPanel1);
  }

  override readonly isQuestion = true;
  protected override closeParts = ['btn'];
  protected override lift = 120;
  private gate = new MovieClip('zhanliChChi');
  private team = new Component();

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.team.touchEnabled = this.team.touchChildren = false;
    this.grpMid.addChildAt(this.gate, 0);
    this.grpMid.addChildAt(this.team, 1);
    this.gate.position.set(320, 502);
  }

  override show(): void {
    const taken = cityTaken();
    if (!taken) {
      skip();
      return;
    }
    super.show();
    const name = colored(escapeMarkup(RoleData.instance.nickName), '#ffe400');
    this.lb.markup = getLanguage(1002528 /* 恭喜{0}攻占{… */, name, colored(taken.city_name, '#12ff00'));
    this.gate.gotoAndPlay('daiji', 0, 1);
    this.cheer();
  }

  /** Shows the first heroes of the line-up one after the other. */
  private cheer(): void {
    for (const figure of [...this.team.children]) figure.destroy();
    for (const [k, pic] of RoleData.instance.figures.slice(0, PLACES.length).entries()) {
      // The first hero has to stand in front.
      const figure = this.team.addChildAt(new MovieClip(pic), 0);
      const [x, y] = PLACES[k];
      figure.position.set(x, y);
      figure.scale.set(0);
      figure.gotoAndPlay('shengli', (k * 0.37) % 1, 0);
      tween(figure.scale)
        .wait(FIRST_DELAY + k * DELAY_BETWEEN)
        .to({ x: CITY_SCALE, y: CITY_SCALE }, 260, ease.backOut);
    }
  }

  protected override dismiss(): void {
    super.dismiss();
    ShijieDTPanel2.instance.show();
  }
}

const START = { lb: 0, lb0: 660, bg: -600 };

const ShijieDTPanel2Skin = skin(
  'ShijieDTPanel2Skin',
  { ...SCREEN, touchChildren: false },
  inMiddle(
    1136,
    image('bg', { source: '257_json.band', x: START.bg, y: 430, width: 578, height: 180 }),
    label('lb', { look: 'heading', size: 30, x: 120, y: 444, width: 400, align: 'center' }),
    label('lb0', {
      look: 'title',
      size: 84,
      x: START.lb0,
      y: 478,
      width: 358,
      height: 116,
      align: 'center',
      fit: true,
    }),
  ),
);

/** Announces the next city with a brush stroke over the screen. The news after it come before the next fight. */
class ShijieDTPanel2 extends skinned(Dialog, ShijieDTPanel2Skin) {
  static get instance(): ShijieDTPanel2 {
    return single(ShijieDTPanel2);
  }

  override readonly isQuestion = true;
  protected override lift = 120;

  override show(): void {
    const { nowBattleVo, isMaxDungeonId } = RoleData.instance;
    const next = nowBattleVo && BattleDefinition.instance.getNowRewardVo1(nowBattleVo.city_id + 1);
    if (!next || isMaxDungeonId) {
      skip();
      return;
    }
    super.show();
    this.lb.text = getLanguage(1002541 /* 第{0}城 */, nowBattleVo.city_id);
    this.lb0.text = getLanguage(1002542 /* {0} */, nowBattleVo.city_name);
    this.run();
  }

  private run(): void {
    const { lb, lb0, bg } = this;
    this.reset();
    tween(lb).to({ alpha: 1 }, 800).wait(1500).to({ alpha: 0 }, 500);
    tween(bg).to({ x: 31 }, 300).wait(2000).to({ alpha: 0 }, 500);
    tween(lb0)
      .wait(800)
      .to({ x: 141 }, 300)
      .to({ alpha: 0 }, 300)
      .to({ alpha: 1 }, 300)
      .to({ alpha: 0 }, 300)
      .to({ alpha: 1 }, 300)
      .to({ alpha: 0 }, 502)
      .call(() => this.end());
  }

  /** The announcement closes by itself, so a tap beside it does nothing. */
  protected override dismiss(): void {}

  private reset(): void {
    for (const part of [this.lb, this.lb0, this.bg]) stopTweens(part);
    this.lb.alpha = START.lb;
    this.lb0.alpha = this.bg.alpha = 1;
    this.lb0.x = START.lb0;
    this.bg.x = START.bg;
  }

  private end(): void {
    this.reset();
    this.hide();
    // If the map is closed, the figure doesn't walk to the next city.
    if (!UIManager.instance.hasModule(UI_ID_COUNTRYALL)) TargetData.instance.areaChange = false;
    GuaJiXQData.instance.countryupdate++;
  }
}
