/*
 * Shows the ranking of the season: three places on a podium, the later ones in a list, and the
 * player's own row. Opening the tab asks for the ranking, and phUpdate from FristZhdData triggers
 * the redraw. Rows pass through rankedOf, which turns a ranking entry into what the shared widgets
 * display; list rows and the own row go through currentOf first, which puts in the player's
 * present data.
 */
import { Boards } from '../../config/boards';
import { HDRankRewardDefinition } from '../../config/tables/HDRankRewardDefinition';
import { UI_ID_FRISTZHD } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { HEADER, lacquer, moreBelow, SCREEN, screenBackdrop, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIUtil } from '../../core/util/UIUtil';
import { CountryData } from '../../country/CountryData';
import { TAP } from '../../engine/component';
import { button, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { LoginData } from '../../login/LoginData';
import { RoleData } from '../../player/RoleData';
import { ranking } from '../../widgets/ranks/Ranking';
import { type Ranked, RankRow } from '../../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../../widgets/ranks/RewardTiers';
import { FristZhdData, type FristZhdRole1 } from './FristZhdData';
import { FristZhdPhEvent } from './FristZhdEvents';
import { fristZhdDefinition } from './tables';

/**
 * Compares as text, so that a pid held as a number equals the same pid held as a string.
 */
const isSelf = ({ pid }: FristZhdRole1): boolean => String(pid) === String(RoleData.instance.pid);

/**
 * Missing fields get defaults, so an entry with nothing but a pid can still be shown. A known sid
 * goes before the name, as in S12 and then the name.
 */
const rankedOf = ({ rank = 0, sid, name = '', picture, code = 0 }: FristZhdRole1): Ranked => ({
  rank,
  name: sid ? `S${sid}  ${name}` : name,
  picture,
  note: fristZhdDefinition.instance.getVo1(code)?.segment_name,
  value: `${getLanguage(1007949 /* 积分 */)}：${code}`,
});
/** The player's own row shows the present name and score, because the ranking may be older. */
function currentOf(row: FristZhdRole1): Ranked {
  if (!isSelf(row)) return rankedOf(row);
  const { nickName: name, pictureId: picture } = RoleData.instance;
  const login = LoginData.instance;
  // Falls back to the current server of the login when none is found for msid.
  const home = login.getServer(CountryData.instance.msid) ?? login.curVo;
  // The rank is kept from the entry, as it can come from the ranking alone; the other shown fields
  // are replaced.
  return rankedOf({ ...row, sid: home?.id, name, picture, code: FristZhdData.instance.code });
}

/** A player after the first three. */
class FristZhdPhRener1 extends RankRow<FristZhdRole1> {
  protected override isOwn = isSelf;
  protected ranked = currentOf;
}

/**
 * With more rows than this, the hint that the list goes on below is shown.
 */
const ROWS_IN_VIEW = 4;

const FristZhdPhPanelSkin = skin(
  'FristZhdPhPanelSkin',
  { ...SCREEN, touchThrough: true },
  screenBackdrop('uibg1_jpg'),
  ranking(() => FristZhdPhRener1),
  moreBelow('img', { bottom: TABS + 104 }),
  lacquer(
    { x: 16, y: HEADER + 10, width: 236, height: 74 },
    label('lb', { look: 'heading', size: 24, x: 18, y: 8, width: 200, fit: true, textId: 1007950 /* 巅峰榜 */ }),
    label('lb0', { look: 'note', x: 18, y: 40, width: 200, fit: true, textId: 1007956 /* 每月初重新排名 */ }),
  ),
  // “赛季奖励”
  button('rewardBtn', { x: 464, y: HEADER + 16, width: 136, height: 60, kind: 'second', textId: 1007915 }),
);

/** The best players of all game servers. */
export class FristZhdPhPanel extends skinned(UIPanel, FristZhdPhPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(FristZhdData.instance, ['phUpdate'], this.refresh);
    UIUtil.showMcFlash(this, 'huodongtexiaobiao', { x: 618, y: HEADER + 22, scale: 0.7 });
    // The reward tiers are read from the table at the tap, not when the panel is built.
    this.rewardBtn.on(TAP, () => {
      const tiers = HDRankRewardDefinition.instance.getListVo(Boards.peak).map(tierOf);
      // “赛季奖励” “每月一日零点按名次发放，由邮件送…” “名次奖励”
      RewardTiers.instance.show(getLanguage(1007915), tiers, getLanguage(1007939), getLanguage(1007938));
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, new FristZhdPhEvent());
  }

  private refresh(): void {
    // A player without an entry gets one with just the pid. That is enough for isSelf, so
    // currentOf fills in name, picture and score.
    const { gloryRanks, gloryRanks1, myRole = { pid: RoleData.instance.pid } } = FristZhdData.instance;
    const free = { name: getLanguage(1007417 /* 虚位以待 */), value: '' };
    // The podium gets three entries even if fewer players are ranked: with two players, place 3
    // keeps its rank and shows the text for a free place.
    this.podium.show(
      [1, 2, 3].map((rank) => (gloryRanks[rank - 1] ? rankedOf(gloryRanks[rank - 1]) : { rank, ...free })),
    );
    this.list.dataProvider = gloryRanks1;
    this.img.visible = gloryRanks1.length > ROWS_IN_VIEW;
    this.own.show(currentOf(myRole));
    // Comes after own.show, so that this text replaces the number for a missing rank or rank 0.
    if (!myRole.rank) this.own.mark.number.text = getLanguage(1007951 /* 暂无名次 */);
  }
}
