import { peopleBoss } from '../../config/formats/logValues';
import { CountryEventDefinition } from '../../config/tables/country';
import {
  SCENE_ID_COUNTRY,
  UI_ID_BOAT,
  UI_ID_BOSS,
  UI_ID_COUNTRY_WAR,
  UI_ID_EMAIL,
  UI_ID_FRISTZHD,
  UI_ID_TIMETASK,
  UI_ID_YAOYUAN,
  UI_ID_YEWAI,
} from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { image, label } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { BossData } from '../../modes/boss/BossData';
import { CornerNotice, NOTICE, noticeFrame } from '../CornerNotice';
import { visit } from '../visit';

export const GetGameTishiPanelSkin = skin(
  'GetGameTishiPanelSkin',
  NOTICE,
  noticeFrame,
  image('pic', { x: 18, y: 58, width: 80, height: 80 }),
  label('nameLb', { x: 110, y: 52, width: 200, height: 54, size: 20, verticalAlign: 'middle' }),
);

interface Notice {
  type: number;
  /** What it is about, for some kinds. */
  id: number;
  /** Who it is about, for some kinds. */
  pid: string | number;
  name: string;
}

interface Kind {
  pic: string | ((notice: Notice) => string);
  /** Ids of what it says, and of the word on its button. */
  text: number;
  button?: number;
  /** Takes the place in the text. */
  value?: (notice: Notice) => string;
  /** Where its button leads, one link after another; or what else it does. */
  leads: string[] | ((notice: Notice) => void);
}

const kinds: Record<number, Kind> = {
  0: { pic: 'tipBtn_json.topBtn_d_8', text: 1001830, leads: [`1,${UI_ID_BOSS},2`] },
  1: {
    pic: ({ id }) => `${peopleBoss(id).pic}_png`,
    text: 1001839,
    value: ({ id }) => peopleBoss(id).name,
    leads: [`1,${UI_ID_BOSS},1`],
  },
  2: { pic: 'tipBtn_json.fun_38', text: 1002806, leads: [`1,${UI_ID_YEWAI},0`] },
  3: { pic: 'tipBtn_json.fun_23', text: 1002246, leads: [`1,${UI_ID_BOAT},0`] },
  4: { pic: 'tipBtn_json.fun_24', text: 1002428, leads: [`1,${UI_ID_YAOYUAN},0`] },
  5: {
    pic: ({ id }) => `250_json.${CountryEventDefinition.instance.getVo(id).pic}`,
    text: 1006431,
    leads: [`0,${SCENE_ID_COUNTRY}`],
  },
  6: { pic: 'tipBtn_json.fun_92', text: 1006573, leads: [`0,${SCENE_ID_COUNTRY}`, `1,${UI_ID_COUNTRY_WAR},0`] },
  7: { pic: 'tipBtn_json.topBtn_h_4', text: 1005901, leads: [`1,${UI_ID_TIMETASK},0`] },
  8: { pic: 'tipBtn_json.topBtn_d_8', text: 1007752, button: 1007751, leads: [`1,${UI_ID_EMAIL},0`] },
  9: {
    pic: '225_json.225_9',
    text: 1003625,
    value: ({ name }) => name,
    leads: ({ pid, name }) => tellFeatures('chatWith', pid, name),
  },
  10: { pic: 'tipBtn_json.topBtn_d_17', text: 1007957, leads: [`1,${UI_ID_FRISTZHD},0`] },
};
const WORLD_BOSS = 0;

/** Tells what has just begun somewhere, with a way there: `GetGameTishiPanel.instance.show(0, 3)`. */
export class GetGameTishiPanel extends skinned(CornerNotice<Notice>, GetGameTishiPanelSkin) {
  static get instance(): GetGameTishiPanel {
    return single(GetGameTishiPanel);
  }

  protected readonly time = 4500;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.title.text = getLanguage(1001838);
  }

  override show(id: number, type: number, pid: string | number = 0, name = ''): void {
    if (id < 0 || !(type in kinds)) return;
    if (type === WORLD_BOSS) BossData.instance.bossBol = false;
    this.add({ type, id, pid, name });
  }

  protected tell(notice: Notice): void {
    const { pic, text, button = 1001837, value } = kinds[notice.type];
    this.pic.source = typeof pic === 'string' ? pic : pic(notice);
    this.nameLb.text = getLanguage(text, ...(value ? [value(notice)] : []));
    this.btn.text = getLanguage(button);
  }

  protected follow(notice: Notice): void {
    const { leads } = kinds[notice.type];
    if (typeof leads === 'function') leads(notice);
    else leads.forEach(visit);
  }
}
