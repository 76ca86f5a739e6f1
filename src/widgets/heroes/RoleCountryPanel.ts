import { tunedText } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { getLanguage } from '../../core/text/LanguageManager';
import { Dialog } from '../../core/ui/Dialog';
import { popup } from '../../core/ui/popup';
import { SCREEN } from '../../core/ui/style';
import { button, image, label, richLabel } from '../../engine/kit';
import { single } from '../../engine/single';
import { each, skin, skinned } from '../../engine/skin';
import { areUnited, LAST_FRONT } from '../../player/lineUp/rules';
import { RoleData } from '../../player/RoleData';

const COUNTRIES = 5;
const NAMES = 1006220 /* 全部 */;
const countOf = (country: number, all: readonly number[]): number => all.filter((one) => one === country).length;
const columnOf = (country: number): number => 88 * country - 48;

const RoleCountryPanelSkin = skin(
  'RoleCountryPanelSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'small', height: 470, textId: 1001222 /* 国家加成 */, close: 'btn0', hint: 'lb1' },
    richLabel('lb0 as intro', { look: 'onPaper', x: 40, y: 64, width: 440, align: 'center', lineSpacing: 8 }),
    ...Array.from({ length: COUNTRIES }, (_, k) =>
      image({ source: `ui_json.ui_guo${k + 1}`, x: columnOf(k + 1) + 20, y: 190, width: 48, height: 48 }),
    ),
    each('count', COUNTRIES, (k) => label({ look: 'onPaper', x: columnOf(k + 1), y: 246, width: 88, align: 'center' })),
    label('state', { x: 40, y: 316, width: 440, align: 'center', fit: true }),
    button('btn', { centerX: 0, bottom: 34, width: 240, textId: 1000002 /* 确定 */ }),
  ),
);

/** Shows what heroes of the same country add to each other, and which countries stand on the field. */
export class RoleCountryPanel extends skinned(Dialog, RoleCountryPanelSkin) {
  static get instance(): RoleCountryPanel {
    return single(RoleCountryPanel);
  }

  protected override closeParts = ['btn'];
  protected override lift = 60;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const bonus = `<font color="#c8301a">${tunedText(Tuning.countryBonus)}%</font>`;
    this.intro.markup = getLanguage(1001224 /* 前排和后排不少于… */, bonus);
  }

  override show(): void {
    super.show();
    const standing = RoleData.instance.onRearHeroList.filter(({ teamPos }) => teamPos <= LAST_FRONT);
    const countries = standing.map(({ country }) => country);
    for (let k = 0; k < COUNTRIES; k++) {
      this[`count${k}`].text = `${getLanguage(NAMES + k + 1)} ${countOf(k + 1, countries)}`;
    }
    const isOn = areUnited(countries);
    this.state.look = isOn ? 'gainOnPaper' : 'noteOnPaper';
    const most = countries.toSorted((a, b) => countOf(b, countries) - countOf(a, countries))[0];
    const others = standing.filter(({ country }) => country !== most);
    // If only a few heroes are of another country, the text names them.
    if (!isOn && others.length && others.length < countOf(most, countries))
      // “还差一点：{0}不是{1}的人”
      this.state.text = getLanguage(1012366, others.map(({ name }) => name).join('、'), getLanguage(NAMES + most));
    else this.state.text = getLanguage(isOn ? 1011200 /* 加成已生效 */ : 1011201 /* 现在没有加成 */);
  }
}
