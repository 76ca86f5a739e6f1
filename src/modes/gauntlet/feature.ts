/*
 * Joins the gauntlet to the rest of the game: its window, building, first request, attempts and
 * wars. The building and the end of a war lead to the same window. WarData.warMode carries the id
 * of the fight through a war: it goes out in the request and comes back when the war has ended.
 * GauntletChain.isDue, which stands for a following fight, is cleared on sign-in, on entering from
 * the building and after the last fight of a chapter.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { LogKinds } from '../../config/logKinds';
import { Wars } from '../../config/wars';
import { UI_ID_GGZJBATTLE } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { visit } from '../../widgets/visit';
import { GauntletChain } from './GauntletChain';
import { GgzjBattleController } from './GgzjBattleCommands';
import { GgzjBattleData } from './GgzjBattleData';
import { GgzjBattleEvent } from './GgzjBattleEvents';
import { GgzjBattleDefinition } from './tables';

const views = later(() => import('./GgzjBattleModule'));

/**
 * Shared by the building and the way back from a war, so both open the window in the same way.
 */
const WINDOW = `1,${UI_ID_GGZJBATTLE},0`;
const state = () => GgzjBattleData.instance;

/** The gauntlet: many fights in a row, with a hero as the reward of each chapter. */
export const gauntlet = feature({
  windows: { [UI_ID_GGZJBATTLE]: { view: () => new views.GgzjBattleModule() } },
  controllers: [GgzjBattleController],
  signedIn() {
    GauntletChain.instance.isDue = false;
  },
  buildings: {
    expedition: {
      // isDue is cleared before the window opens, so a chain left over from earlier doesn't start
      // a fight on entering.
      way() {
        GauntletChain.instance.isDue = false;
        state().enter();
        visit(WINDOW);
      },
      note: () => state().setNote(),
    },
  },
  firstLook: [
    {
      gates: [Functions.gauntlet],
      ask: () => MvcEventDispatcher.dispatch(UI_ID_GGZJBATTLE, new GgzjBattleEvent({ num: 0, bol: false })),
    },
  ],
  attempts: {
    [Attempts.gauntlet]: { gate: Functions.gauntlet, told: () => state().update++, bought: () => state().cdChange++ },
  },
  wars: {
    [Wars.gauntlet]: {
      begin: (skipBattle) => ({
        request: RmList.WAR_GGZJBATTLELIAOZH,
        body: { level: WarData.instance.warMode, skipBattle },
      }),
      map: 1,
      advises: true,
      // The last fight is the last table row of the chapter, so this relies on the rows being in
      // order. If a chapter ends with fight 240, winning 239 leaves isDue alone, and winning 240
      // clears it. A defeat leaves the chain at any point.
      ended(won) {
        const { warMode: fight } = WarData.instance;
        const chain = GauntletChain.instance;
        state().comeBack(fight);
        if (!won) chain.leave();
        // After a chapter, the player looks at the new hero first. The next chapter doesn't start by itself.
        else if (GgzjBattleDefinition.instance.getType(state().chapterId).at(-1)!.id === fight) chain.isDue = false;
      },
      stop: () => GauntletChain.instance.stop(),
      wayBack(skipped) {
        // If the fight was skipped, the window is still open below its result.
        if (skipped) state().tiaozhuanUpdate++;
        else visit(WINDOW);
      },
    },
  },
  logValues: { [LogKinds.chapter]: (value) => GgzjBattleDefinition.instance.getVo(value).stage_name },
});
