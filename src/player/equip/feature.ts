/*
 * Registers equipment with the rest of the game: its window, its rewards, its log entries, its
 * popup and its offers. The handlers look up data or open a panel when they are called.
 */
import { LogKinds } from '../../config/logKinds';
import { UI_ID_EQUIP } from '../../core/constants';
import { feature } from '../../core/feature';
import { later } from '../../core/later';
import { EquipData, type Piece } from './EquipData';
import { EquipGetPanel } from './EquipGetPanel';
import { EquipMessagePanel } from './EquipMessagePanel';
import { EquipDefinition, EquipVo } from './tables';

/**
 * The window's module is imported dynamically, and views.EquipModule is read when the window is
 * created.
 */
const views = later(() => import('./EquipModule'));

/** The window of equipment, the list from which players choose a piece, and the popup about a piece. */
export const equipment = feature({
  windows: { [UI_ID_EQUIP]: { view: () => new views.EquipModule(), calls: () => EquipData.instance.canNote } },
  rewardKinds: { equip: (id) => EquipDefinition.instance.getVo(id) },
  logValues: {
    [LogKinds.piece](value) {
      const { title, name } = EquipDefinition.instance.getVo(value);
      return title ? `[${title}]${name}` : name;
    },
  },
  // The result tells the caller whether the record was a piece and has been shown.
  showDetail(record) {
    if (record instanceof EquipVo) EquipMessagePanel.instance.show(record);
    return record instanceof EquipVo;
  },
  countOf: (record) => (record instanceof EquipVo ? EquipData.instance.getEquipNum(record.itemId) : undefined),
  offerEquip: (piece, hero) => EquipGetPanel.instance.show(piece as Piece, hero),
});
