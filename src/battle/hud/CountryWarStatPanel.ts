/*
 * Plays a timed introduction to a duel: a banner, both fighters sliding in, a versus clip, and a
 * countdown on a cleared screen. One CutScene runs the steps and holds the clips and figures. The
 * last step calls end, which callers can also use to stop early, and show calls it first so that
 * the panel can be started again.
 */
import { CutScene } from '../../core/anim/CutScene';
import { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { SCREEN } from '../../core/ui/style';
import { CountryWarData } from '../../country/war/CountryWarData';
import { assign } from '../../engine/assign';
import type { Component } from '../../engine/component';
import { group, image, label } from '../../engine/kit';
import { skin, skinned, View } from '../../engine/skin';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';

/** When each part appears, in milliseconds after the start. */
const Times = { banner: 1200, fighters: 1600, versus: 1800, count: 3400, fight: 6200 };
const CARD_WIDTH = 200;
/**
 * The middle of the card. A negative scaleX mirrors the defender's figure around its own origin,
 * so he faces the attacker from the same spot.
 */
const FEET = { x: 100, y: 100 };
const FIGURE_SCALE = 1.5;

const fighter = <G extends string, L extends string>(side: G, name: L) =>
  group(
    side,
    { y: 400, width: CARD_WIDTH },
    image({ source: 'kit_json.well', x: 10, y: 172, width: 180, height: 40 }),
    label(name, { look: 'value', x: 26, y: 178, width: 148, align: 'center', fit: true }),
  );

const CountryWarStatPanelSkin = skin(
  'CountryWarStatPanelSkin',
  { ...SCREEN, touchEnabled: false, touchChildren: false },
  fighter('attacker', 'attackersName'),
  fighter('defender', 'defendersName'),
);

/** Presents both fighters before their duel. */
export class CountryWarStatPanel extends skinned(View, CountryWarStatPanelSkin) {
  private scene = new CutScene();

  show(host: Component): void {
    // Steps of an earlier run must not reach into this one. If show were called again after 3000
    // ms, the old last step would otherwise remove the panel 3200 ms into the new run.
    this.end();
    host.addChild(this);
    this.scene.play([
      [Times.banner, () => this.clip('zhandou', Common.instance.stageWidth / 2, 520)],
      [Times.fighters, () => this.enter()],
      [Times.versus, () => this.clip('vsmc', 320, 470)],
      [
        Times.count,
        () => {
          // The order matters: clearing after the countdown has been added would end that clip
          // too.
          this.clear();
          this.clip('countDown', 320, 490);
        },
      ],
      [Times.fight, () => this.end()],
    ]);
  }

  /** Ends the intro, when it is over or no longer watched. */
  end(): void {
    this.scene.cancel();
    this.clear();
    this.removeFromParent();
  }

  /**
   * The cards are only hidden, not removed; enter makes them visible again.
   */
  private clear(): void {
    this.scene.endClips();
    this.attacker.visible = this.defender.visible = false;
  }

  private clip(res: string, x: number, y: number): void {
    this.scene.show(this, new MovieClip(res)).position.set(x, y);
  }

  /** The two sides slide in. */
  private enter(): void {
    const war = CountryWarData.instance;
    // The duel is looked up when the cards enter, 1600 ms after show, so a change in between is
    // still taken up.
    const duel = war.getNowTeamInfo();
    // Each card starts just outside the 640 wide screen and stops at its edge: the attacker goes
    // from -200 to 0, the defender from 640 to 640 - 200 = 440.
    const sides = [
      {
        fighter: duel?.atk,
        place: this.attacker,
        name: this.attackersName,
        from: -CARD_WIDTH,
        to: 0,
        scaleX: FIGURE_SCALE,
      },
      { fighter: duel?.def, place: this.defender, name: this.defendersName, from: 640, to: 440, scaleX: -FIGURE_SCALE },
    ];
    for (const { fighter, place, name, from, to, scaleX } of sides) {
      const role = fighter && war.getRole(fighter.pid);
      // A side without a known role is left out, and its card stays hidden.
      if (!role) continue;
      name.text = role.name;
      const figure = this.scene.show(place, new MovieClip(getMovieClipStr(role.picture ?? 0)), 0);
      assign(figure, { ...FEET, scaleX, scaleY: FIGURE_SCALE });
      // Adding a child again moves it to the top, so the card lies over what was added before it.
      this.addChild(place);
      assign(place, { x: from, visible: true });
      this.scene.tween<Component>(place).to({ x: to }, 240);
    }
  }
}
