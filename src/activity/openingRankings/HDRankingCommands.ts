/*
 * Fetches the places of one ranking and stores them for the view, unless the player has turned to
 * another ranking before the reply. `update` goes up last, when both the list and the player's own
 * place are set.
 */
import { UI_ID_HDRANKING } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { listOf } from '../../core/util/listOf';
import { RoleData } from '../../player/RoleData';
import { HDRankingData } from './HDRankingData';
import { HDRankingEvent } from './HDRankingEvents';

const HDRankingCommand = command(HDRankingEvent, RmList.WAR_HDRANKINGCHAXUN, {
  body: ({ num }) => ({ rankId: num }),
  inTurn: true,
  reply(places, { num }) {
    const rankings = HDRankingData.instance;
    // The player has chosen another ranking meanwhile.
    if (num !== rankings.chosen) return;
    rankings.list = listOf(places);
    // Ids can be numbers or strings, so both are compared as strings.
    rankings.myPaiMing = rankings.list.find(({ pid }) => String(pid) === String(RoleData.instance.pid))?.rank ?? -1;
    rankings.update++;
  },
});

export const HDRankingController = controller(UI_ID_HDRANKING, HDRankingCommand);
