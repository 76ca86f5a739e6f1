/*
 * Registers the daily dungeons and the expedition with the rest of the game: window, tab, top
 * icon, attempts and the two kinds of war. Screens reach it through WarData, where warMode holds a
 * stage id for a dungeon but a chapter for the expedition. Changes in attempts raise a counter in
 * CopyData, and the open panels redraw from that.
 */
import { WarData } from '../../battle/WarData';
import { Attempts } from '../../config/attempts';
import { Functions } from '../../config/functions';
import { Wars } from '../../config/wars';
import { UI_ID_ARENA, UI_ID_DUNGEONS } from '../../core/constants';
import { feature } from '../../core/feature';
import type { AttemptDeeds } from '../../core/hooks';
import { later } from '../../core/later';
import { RmList } from '../../core/net/RmList';
import { getLanguage } from '../../core/text/LanguageManager';
import { signOf } from '../../core/ui/places';
import { VipData } from '../../shop/vip/VipData';
import { Alert } from '../../widgets/dialogs/Alert';
import { visit } from '../../widgets/visit';
import { CopyController } from './CopyCommands';
import { CopyData, SHOWN } from './CopyData';
import { CopyDefinition } from './tables';

/**
 * The screens are loaded separately. Views may only be used inside callbacks that run after
 * loading, as below.
 */
const views = later(() => import('./views'));

/** Index of the tab in the arena's window. */
const TAB = 2;

const dungeonTries: AttemptDeeds = {
  gate: Functions.dungeons,
  // The value of the counter means nothing. Its change is what wakes the watchers, such as the
  // list in CopyPanel.
  told: () => void CopyData.instance.update++,
  bought: () => void CopyData.instance.update++,
};
const expeditionTries: AttemptDeeds = {
  gate: Functions.expedition,
  // The expedition has its own counter, so its attempts don't redraw the daily dungeons.
  told: () => void CopyData.instance.update1++,
  bought: () => void CopyData.instance.update1++,
};

/** Tells the player which stage the last victory has opened. */
function tellOpened(): void {
  const copies = CopyData.instance;
  const { newCopyStage: cleared } = copies;
  // Cleared before the result is checked, so a lost fight can't leave a stage behind for a later
  // one.
  copies.newCopyStage = 0;
  if (!cleared || !WarData.instance.warResult) return;
  Alert.instance.show(getLanguage(1002021 /* 第{0}关副本开… */, cleared + 1), undefined, { canCancel: false });
}

/** The daily dungeons and the expedition. */
export const expedition = feature({
  windows: { [UI_ID_DUNGEONS]: { view: () => new views.CopyModel() } },
  controllers: [CopyController],
  tabs: {
    [`${UI_ID_ARENA}.${TAB}`]: {
      panel: () => new views.CopyGlory(),
      gate: Functions.expedition,
      background: '210_1_bg_jpg',
      note: () => CopyData.instance.canNoteGlory,
    },
  },
  topIcons: {
    '2.12': {
      sign: () => signOf(true, CopyData.instance.canNote),
      way: `1,${UI_ID_DUNGEONS},0`,
      gate: Functions.dungeons,
    },
  },
  attempts: {
    ...Object.fromEntries(SHOWN.map((type) => [type, dungeonTries])),
    [Attempts.expedition]: expeditionTries,
  },
  wars: {
    [Wars.dungeon]: {
      begin: () => ({ request: RmList.COPY_CHALLEGE, body: { id: WarData.instance.warMode } }),
      map: 4,
      advises: true,
      // The attempt is taken off when the fight has begun, whatever its result. Attempts belong to
      // the type, so the stage id is first looked up in the table.
      begun: () => VipData.instance.deleteOnece(CopyDefinition.instance.getVo(WarData.instance.warMode).type),
      wayBack() {
        // The window is opened first and the message after it.
        visit(`1,${UI_ID_DUNGEONS},0`);
        tellOpened();
      },
    },
    [Wars.expedition]: {
      begin: () => ({ request: RmList.COPY_GLORY_FIRE, body: { chapterId: WarData.instance.warMode } }),
      map: 2,
      wayBack: [UI_ID_ARENA, TAB],
    },
  },
});
