/*
 * Turns the adventure's events into requests to the server and writes the replies into the shared
 * `MaoXianData`. The result of a try on a cell takes another way: it comes with
 * `MaoXianChangeEvent`, which updates that one cell. Counters such as `puzhupdate` and `liwupdate`
 * tell views that something is new, so they are raised only after the data is written.
 */
import { Attempts } from '../../config/attempts';
import { UI_ID_MAOXIAN } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { command } from '../../core/mvc/command';
import { controller, MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { assign } from '../../engine/assign';
import { VipData } from '../../shop/vip/VipData';
import { type GridReply, MaoXianData } from './MaoXianData';
import {
  MaoXianBackEvent,
  MaoXianChangeEvent,
  MaoXianChaXEvent,
  MaoXianChongZhEvent,
  MaoXianChuFEvent,
  MaoXianEvent,
  MaoXianLingQEvent,
  MaoXianSongLEvent,
  MaoXianTanSEvent,
} from './MaoXianEvents';
import { DONE, Kinds } from './rules';

/**
 * Asks as if the board were being opened, so the reply also brings the energy purchases up to
 * date.
 */
const askBoard = (): void => MvcEventDispatcher.dispatch(UI_ID_MAOXIAN, new MaoXianEvent({ opens: true }));

const MaoXianCommand = command(MaoXianEvent, RmList.WAR_MAOXIAN, {
  reply(board: GridReply | undefined, { opens }) {
    // A reply without a board leaves the old one in place.
    if (!board) return;
    MaoXianData.instance.setBoard(board);
    // The board is drawn when the client also knows how often the player can still buy energy.
    if (opens) VipData.instance.reqNum([Attempts.energy]);
  },
});

const MaoXianBackCommand = command(MaoXianBackEvent, RmList.WAR_MAOXIANBACK, {
  reply(board?: GridReply) {
    if (!board) return;
    MaoXianData.instance.setBoard(board);
    VipData.instance.reqNum([Attempts.energy]);
  },
});

/**
 * The reply holds only the new location, so the cell that was asked for is taken from the event.
 */
const MaoXianTanSCommand = command(MaoXianTanSEvent, RmList.WAR_MAOXIANTANSU, {
  body: ({ gridId }) => ({ gridId }),
  reply({ location }: { location: number }, { gridId }) {
    MaoXianData.instance.goTo(location, gridId);
  },
});

const MaoXianChuFCommand = command(MaoXianChuFEvent, RmList.WAR_MAOXIANGEZI, {
  // A paid try sends 1, others 0. `pays` may be left out, and without the fallback `Number` would
  // make NaN of it.
  body: ({ gridId, pays }) => ({ gridId, param: Number(pays ?? false) }),
  reply(done?: { res?: string }) {
    if (done?.res) tellFeatures('showRewards', done.res);
  },
});

/**
 * The reply itself isn't read; the whole board is asked for again.
 */
const MaoXianChongZhCommand = command(MaoXianChongZhEvent, RmList.WAR_MAOXIANCONGZHI, {
  body: ({ gridId }) => ({ gridId }),
  reply: askBoard,
});

/**
 * `result` and `reward` are written even when the event lacks them, so those of an earlier cell
 * don't stay behind.
 */
export const MaoXianChangeCommand = command(
  MaoXianChangeEvent,
  ({ data: { gridId, state, result = 0, reward = '' } }) => {
    const adventure = MaoXianData.instance;
    // Read before `getchange` updates the cell. For a cell that isn't on the map the kind is
    // undefined, and neither special case below applies.
    const kind = adventure.mapInfo[gridId]?.eventType;
    assign(adventure, { result, reward });
    // After the guard is beaten, the client asks for the board of the next floor.
    if (state === DONE && kind === Kinds.guard) askBoard();
    adventure.getchange(gridId, state);
    // Only events with a result above 0 wake the dialog for catching pets.
    if (result > 0) adventure.puzhupdate++;
    if (reward && state === DONE && kind === Kinds.goldBox) tellFeatures('showRewards', reward);
  },
);

const MaoXianChaXCommand = command(MaoXianChaXEvent, RmList.WAR_FRIENDCHAXUN, {
  reply({ recvPidSet = [], sendPidSet = [], pidsLog = [] }: Record<string, number[] | undefined> = {}) {
    const adventure = MaoXianData.instance;
    // Lists that the reply leaves out become empty, so old entries don't survive.
    assign(adventure, { arrNum: [...recvPidSet], arrNum1: [...sendPidSet], arrNum2: [...pidsLog] });
    adventure.liwupdate++;
  },
});

/** The friends for whom the request has succeeded. */
interface Done {
  pidSet?: number[];
}

const MaoXianSongLCommand = command(MaoXianSongLEvent, RmList.WAR_FRIENDSONGLI, {
  body: ({ arr: pidSet }) => ({ pidSet }),
  reply({ pidSet = [] }: Done = {}) {
    const adventure = MaoXianData.instance;
    // Joins both lists without repeating anyone: [3, 5] and [5, 8] give [3, 5, 8].
    adventure.arrNum1 = [...new Set([...adventure.arrNum1, ...pidSet])];
    ErrorCode.addCode(Codes.giftSent);
    adventure.songliwupdate++;
  },
  inTurn: true,
});

const MaoXianLingQCommand = command(MaoXianLingQEvent, RmList.WAR_FRIENDLINGQU, {
  body: ({ arr: pidSet }) => ({ pidSet }),
  reply({ pidSet = [] }: Done = {}) {
    const adventure = MaoXianData.instance;
    // Moves the friends named by the reply from one list to the other. If 5 succeeds, [3, 5, 8]
    // becomes [3, 8], and `arrNum2` gains 5 unless it is there already.
    adventure.arrNum = adventure.arrNum.filter((pid) => !pidSet.includes(pid));
    adventure.arrNum2 = [...new Set([...adventure.arrNum2, ...pidSet])];
    ErrorCode.addCode(Codes.giftReceived);
    adventure.songliwupdate++;
  },
  inTurn: true,
});

export const MaoXianController = controller(
  UI_ID_MAOXIAN,
  MaoXianCommand,
  MaoXianTanSCommand,
  MaoXianChuFCommand,
  MaoXianChongZhCommand,
  MaoXianBackCommand,
  MaoXianChaXCommand,
  MaoXianSongLCommand,
  MaoXianLingQCommand,
);
