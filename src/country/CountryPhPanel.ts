/*
 * Lists players by what they have given and keeps the player's own place below the list. Showing
 * the panel dispatches a request; when CountryData reports 'rongyUpdate', refresh refills both the
 * list and the own row. Taps open the table of rewards or the profile of a listed player.
 */
import { Boards } from '../config/boards';
import { HDRankRewardDefinition } from '../config/tables/HDRankRewardDefinition';
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { getLanguage } from '../core/text/LanguageManager';
import { HEADER, paper, rowList, SCREEN, TABS } from '../core/ui/style';
import { UIPanel } from '../core/ui/UIComponent';
import { AutoUtil } from '../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../engine/component';
import { button, column, image, label } from '../engine/kit';
import { skin, skinned } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { ownRank, type Ranked, RankRow } from '../widgets/ranks/RankRow';
import { RewardTiers, tierOf } from '../widgets/ranks/RewardTiers';
import { CountryData } from './CountryData';
import { CountryPhEvent } from './CountryEvents';
import type { CountryRank } from './CountryTrialData';

const UNRANKED = 1003525 /* 未上榜 */;
/**
 * The pid of a row may be a string or a number, so both sides become strings; a strict comparison
 * of 7 with '7' would miss the player's own row.
 */
const isSelf = ({ pid }: CountryRank): boolean => String(pid) === String(RoleData.instance.pid);

/** A place in the ranking of what people have given. */
class CountryPhRender extends RankRow<CountryRank> {
  protected override isOwn = isSelf;
  protected ranked(row: CountryRank): Ranked {
    // The own row swaps the player's name for a caption, so that it stands out in the list.
    const name = isSelf(row) ? getLanguage(1006448 /* 我的荣誉 */) : row.name;
    return { rank: row.rank, name, value: AutoUtil.getNumberStr(row.value) };
  }
}

const head = { look: 'noteOnPaper', y: 18 } as const;

const CountryPhPanelSkin = skin(
  'CountryPhPanelSkin',
  { ...SCREEN, touchThrough: true },
  image({ source: 'hall_json.honour', centerX: 0, y: HEADER + 4, touchEnabled: false }),
  button('btn', { x: 476, y: 194, width: 148, height: 60, kind: 'second', textId: 1006407 /* 榜单奖励 */ }),
  paper(
    { top: HEADER + 164, bottom: TABS },
    label('lb1', { ...head, x: 20, width: 70, align: 'center', textId: 1006446 /* 名次 */ }),
    label('lb2', { ...head, x: 100, textId: 1006447 /* 名字 */ }),
    label('lb3', { ...head, right: 32, textId: 1006462 /* 荣誉 */ }),
    rowList('bar', 'list', { top: 48, bottom: 112, itemRenderer: () => CountryPhRender, layout: column({ vgap: 6 }) }),
    ownRank('own', { left: 8, right: 8, bottom: 14 }),
  ),
);

/** Who has given the country the most. */
export class CountryPhPanel extends skinned(UIPanel, CountryPhPanelSkin) {
  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(CountryData.instance, ['rongyUpdate'], this.refresh);
    this.btn.on(TAP, () => {
      const tiers = HDRankRewardDefinition.instance.getListVo(Boards.honour).map(tierOf);
      RewardTiers.instance.show(getLanguage(1001810 /* 排名奖励 */), tiers, getLanguage(1006475 /* 每周一按排名送… */));
    });
    this.list.on(TAP, ({ target }: Touch) => {
      // The tap may land on a child of a row, so closest looks up from the target; a tap between
      // rows finds none and does nothing.
      const row = closest(target, CountryPhRender);
      if (row) tellFeatures('showPlayer', Number(row.data.pid));
    });
  }

  override show(): void {
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, new CountryPhEvent());
  }

  private refresh(): void {
    const { listAll, myRank, totalHonour } = CountryData.instance;
    this.list.dataProvider = listAll;
    // A myRank of 0 or below means no place: -1 becomes rank 0 with the note for unranked players,
    // while 4 stays 4 and has no note.
    this.own.show({
      rank: Math.max(0, myRank),
      name: getLanguage(1006448 /* 我的荣誉 */),
      note: myRank > 0 ? undefined : getLanguage(UNRANKED),
      value: AutoUtil.getNumberStr(totalHonour),
      picture: RoleData.instance.pictureId,
    });
  }
}
