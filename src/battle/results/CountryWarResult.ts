/*
 * Presents the winner of the current duel under a short countdown and then moves on to the next
 * duel. Each `create` rebuilds the victory animation, fills in the winner from `CountryWarData`
 * and starts the clock. The button and the clock both end in `exit`, which closes the pop-up
 * before it asks for the next duel. `outcome` and `role` hold the clips between showings, so that
 * they can be replaced or reused.
 */
import { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { POP_ID_COUNTRY_WARRESULT } from '../../core/constants';
import { SoundManager } from '../../core/sound/SoundManager';
import { getLanguage } from '../../core/text/LanguageManager';
import { PopUpManager } from '../../core/ui/PopUpManager';
import { paper, SCREEN, well } from '../../core/ui/style';
import { UIComponent } from '../../core/ui/UIComponent';
import { CountryWarData } from '../../country/war/CountryWarData';
import { TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { getMovieClipStr } from '../../widgets/heroes/heroCells';
import { leaveClock } from './LeaveClock';

const CLOSING_SECONDS = 3;
/** The longest row of victories that has a picture. */
const MOST_WON = 8;

const CountryWarResultSkin = skin(
  'CountryWarResultSkin',
  SCREEN,
  image('bg2', { source: '102bg0_jpg', centerY: 0 }),
  group(
    'content',
    { ...SCREEN, centerY: 0 },
    image({ source: '102_json.stage', x: 36, y: 622, touchEnabled: false }),
    image('kill', { x: 452, y: 320, touchEnabled: false }),
    paper(
      { y: 720, height: 190 },
      label('nameLb', { look: 'headingOnPaper', x: 40, y: 20, width: 536, align: 'center', fit: true }),
      label('countryLb', { look: 'noteOnPaper', x: 40, y: 66, width: 536, align: 'center', fit: true }),
      well({ x: 158, y: 108, width: 300, height: 44 }),
      label({ look: 'note', x: 178, y: 118, textId: 1006531 /* 伤害 */ }),
      label('hurt', { look: 'value', x: 228, y: 115, width: 210, align: 'center', fit: true }),
    ),
    button('exitBtn', { x: 237, y: 940, width: 166, height: 72 }),
    leaveClock('cdLb', { x: 412, y: 958 }),
  ),
);

/** Tells who has won a duel of the country war; the next one follows. */
export class CountryWarResult extends skinned(UIComponent, CountryWarResultSkin) {
  private outcome?: MovieClip;
  private role?: MovieClip;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.exitBtn.text = getLanguage(1000002 /* 确定 */);
    this.exitBtn.on(TAP, () => this.exit());
  }

  override create(): void {
    super.create();
    this.onResizePanel();
    this.outcome?.destroy();
    // Index 0 puts the animation behind the stage image. `showWinner` relies on this place being
    // taken: its index 2 then lies just in front of the stage, and behind the number of victories
    // and the paper.
    this.outcome = this.content.addChildAt(new MovieClip('arenaResult'), 0);
    this.outcome.position.set(Common.instance.stageWidth / 2, 200);
    this.outcome.gotoAndPlay('daiji', 0, 1);
    SoundManager.instance.play('win_mp3');
    this.showWinner();
    this.cdLb.start(CLOSING_SECONDS, () => this.exit());
  }

  private showWinner(): void {
    const war = CountryWarData.instance;
    const duel = war.getNowTeamInfo();
    const winner = duel && war.getRole(duel.winPid);
    if (!winner) return;
    const figure = getMovieClipStr(winner.picture ?? 0);
    // The figure is rebuilt only if another one is needed. On the first showing `role` is
    // undefined, which differs from any name.
    if (this.role?.res !== figure) {
      this.role?.destroy();
      this.role = this.content.addChildAt(new MovieClip(figure), 2);
      this.role.position.set(Common.instance.stageWidth / 2, 670);
      this.role.scale.set(1.5);
    }
    this.nameLb.text = winner.name;
    const country = war.getCountryById(winner.countryId ?? 0);
    // “{0}服 {1}” “获胜”
    if (country) this.countryLb.text = `${getLanguage(1006504, country.id, country.name)} ${getLanguage(1006554)}`;
    // The pids are compared as strings, so that 12 and '12' match, and a missing side is passed
    // over.
    const side = [duel.atk, duel.def].find((one) => one && String(one.pid) === String(duel.winPid));
    if (!side) return;
    // Eleven victories, for example, show the picture for eight, `103_json.103_8`.
    this.kill.source = `103_json.103_${Math.min(MOST_WON, side.killNum)}`;
    this.hurt.text = side.dmg;
  }

  private exit(): void {
    // The clock has to stop first: after a tap on the button it would run on and call `exit`
    // again, which would skip a duel.
    this.cdLb.stop();
    PopUpManager.instance.hidePopUp(POP_ID_COUNTRY_WARRESULT);
    CountryWarData.instance.nextWar();
  }
}
