/*
 * Sends the requests of the layered hill and writes the answers into the shared `ChinaHdData`,
 * whose counters tell the panels to draw again. The answer about the player's progress raises no
 * counter here but asks for the tries next. `climb` stands apart from the commands and opens the
 * war scene.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Wars } from '../../config/wars';
import { SCENE_ID_WAR, UI_ID_CHINAHUODONG } from '../../core/constants';
import { command } from '../../core/mvc/command';
import { controller } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SceneManager } from '../../core/ui/SceneManager';
import { VipData } from '../../shop/vip/VipData';
import { ChinaHdData, type firstInfo } from './ChinaHdData';
import { ChinaHdEvent, ChinaHdFPZEvent, ChinaHdPHEvent, ChinaHdRWEvent } from './ChinaHdEvents';

const ChinaHdCommand = command(ChinaHdEvent, RmList.WAR_CHINACHAXUN, {
  reply(hill: { currLay: number; previousLayer?: number; tt?: boolean; firstInfo?: firstInfo }) {
    console.log('ChinaHdCommand ', hill);
    const climb = ChinaHdData.instance;
    const last = Number(hill.previousLayer ?? 0);
    climb.level = Number(hill.currLay);
    // A record without a `pid` counts as nobody, which gives the panel its empty look.
    climb.fristVo = hill.firstInfo?.pid ? hill.firstInfo : undefined;
    // If the top is 50, a `previousLayer` of 50 is news even without `tt`. In other cases `passed`
    // keeps its value.
    if (hill.tt || last === ChinaHdData.top) climb.passed = last;
    // The hill is drawn when the server has sent the tries.
    VipData.instance.reqNum([Attempts.climbing]);
  },
});

const ChinaHdRWCommand = command(ChinaHdRWEvent, RmList.WAR_CHINASAODANG, {
  reply(rewards: string | undefined) {
    if (!rewards) return;
    const climb = ChinaHdData.instance;
    VipData.instance.deleteOnece(Attempts.climbing);
    climb.rewardList.push(rewards);
    // The counters go up after the list and the tries have changed, so that a watcher finds the
    // new values.
    climb.saodupdate++;
    climb.tiaozhNum++;
  },
});

/**
 * The counter goes up even if the face is the same as last time, or 0 after a refusal, so each
 * answer is noticed.
 */
const turned = (face: number): void => {
  ChinaHdData.instance.pzNum = face;
  ChinaHdData.instance.pzupdate++;
};
const ChinaHdFPZCommand = command(ChinaHdFPZEvent, RmList.WAR_CHINAFANPZ, {
  reply: (face: number) => turned(Number(face)),
  refused: () => turned(0),
});

const ChinaHdPHCommand = command(ChinaHdPHEvent, RmList.WAR_CHINAPAIHB, {
  reply(ranking) {
    if (!ranking) return;
    const climb = ChinaHdData.instance;
    // Sorts a copy. If the answer has no list, the old one stays, while the player's own row is
    // replaced regardless.
    if (Array.isArray(ranking.rank)) climb.phlist = [...ranking.rank].sort((a, b) => a.rank - b.rank);
    climb.mayVo = ranking.my as firstInfo | undefined;
    climb.phupdate++;
  },
});

export const ChinaHdController = controller(
  UI_ID_CHINAHUODONG,
  ChinaHdCommand,
  ChinaHdRWCommand,
  ChinaHdFPZCommand,
  ChinaHdPHCommand,
);

/** Begins the fight after a card was turned. */
export function climb(): void {
  WarData.instance.warType = Wars.climbing;
  SceneManager.instance.showScene(SCENE_ID_WAR);
}
