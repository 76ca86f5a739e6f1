/*
 * Shows the trial's ranking in a popup, with the player's own line below the list. Each opening
 * copies the ranks from CountryData and the name, picture and id from RoleData into the view.
 * Nothing here watches those sources, so a ranking that arrives later appears at the next show().
 */
import { getLanguage } from '../core/text/LanguageManager';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { rowList, SCREEN } from '../core/ui/style';
import { column, label } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { ownRank, type Ranked, RankRow } from '../widgets/ranks/RankRow';
import { CountryData } from './CountryData';
import type { CountryRank } from './CountryTrialData';

const UNRANKED = 1003525 /* 未上榜 */;

class TrialRow extends RankRow<CountryRank> {
  /**
   * Both ids are turned into strings, so 12 and '12' count as the same player.
   */
  protected override isOwn = ({ pid }: CountryRank) => String(pid) === String(RoleData.instance.pid);
  protected ranked = ({ rank, name, value }: CountryRank): Ranked => ({
    rank,
    name,
    value: getLanguage(1006704 /* {0}关 */, value),
  });
}

const CountryTrialRankSkin = skin(
  'CountryTrialRankSkin',
  SCREEN,
  popup(
    'panel',
    { size: 'large', height: 844, textId: 1006403 /* 国家试炼 */, close: 'btn' },
    rowList('bar', 'list', { y: 52, height: 676, itemRenderer: () => TrialRow, layout: column({ vgap: 6 }) }),
    // “还没有人闯过一关，去做第一个吧”
    label('quiet', { look: 'noteOnPaper', y: 340, left: 24, right: 24, align: 'center', textId: 1006703 }),
    ownRank('own', { left: 8, right: 8, y: 738 }),
  ),
);

/** Who has come furthest in the trial this week. */
export class CountryTrialRank extends skinned(Dialog, CountryTrialRankSkin) {
  static get instance(): CountryTrialRank {
    return single(CountryTrialRank);
  }

  override show(): void {
    super.show();
    const { ranks, myRank } = CountryData.instance.trial;
    const { nickName, pictureId, pid } = RoleData.instance;
    // The player's value comes from their row in the list, because myRank gives just the place.
    // Without such a row the value stays empty.
    const ownRow = ranks.find((row) => String(row.pid) === String(pid));
    this.list.dataProvider = ranks;
    this.quiet.visible = !ranks.length;
    // A rank of 0 or undefined is falsy and brings the note for unranked players.
    this.own.show({
      rank: myRank,
      name: nickName,
      note: myRank ? undefined : getLanguage(UNRANKED),
      value: ownRow ? getLanguage(1006704 /* {0}关 */, ownRow.value) : '',
      picture: pictureId,
    });
  }
}
