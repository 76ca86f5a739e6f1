/*
 * Sends the two requests about rankings and stores the replies in PaiHangData and RoleData. `num`
 * picks the ranking, and `bool` tells whether its reply is announced through `update` or just sets
 * `reward`. Both counters rise after the data they announce is in place.
 */
import { UI_ID_RANK } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { RoleData } from '../../player/RoleData';
import { type BillVo, PaiHangData } from './PaiHangData';
import { PaiHangEvent, PaiHangLevelEvent } from './PaiHangEvents';
import { Rankings } from './rules';

const PaiHangCommand = command(PaiHangEvent, RmList.WAR_RANK, {
  body: ({ num: type }) => ({ type }),
  reply(reply, { num, bool }) {
    if (!reply) return;
    const rankings = PaiHangData.instance;
    const isLadder = num === Rankings.ladder;
    // The ladder answers with a pair, its rows and then the zone's range; other rankings answer
    // with the rows themselves.
    const answer = (isLadder ? reply[0] : reply) as BillVo[];
    const rows = Array.isArray(answer) ? answer : [];
    if (isLadder) rankings.zoneRange = (reply[1] as string) ?? '';
    const role = RoleData.instance;
    rankings.fristList = rows.filter(({ rank }) => rank === 1);
    rankings.list = rows.filter(({ rank }) => rank !== 1);
    rankings.myPaiMing = rows.find(({ pid }) => Number(pid) === Number(role.pid))?.rank ?? 0;
    rankings.board = num;
    if (bool) rankings.update++;
    else rankings.reward = (rankings.fristList[0]?.value ?? role.level) - role.level;
  },
  inTurn: true,
});

const PaiHangLevelCommand = command(PaiHangLevelEvent, RmList.WAR_RANKLEVEL, {
  body: ({ num: type }) => ({ type }),
  reply(_, { num }) {
    RoleData.instance.worships.push(num);
    PaiHangData.instance.moBaiupdate++;
  },
});

export const PaiHangController = controller(UI_ID_RANK, PaiHangCommand, PaiHangLevelCommand);
