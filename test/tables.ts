import { xmlOf } from '../content/data/archive';
import { joined, readTables, type Table } from '../content/data/tables';
import { TableDocument } from '../src/config/loading/document';
import { GameData } from '../src/config/loading/gameData';

/** Gives a test tables of its own. It only needs the columns that matter to the test. */
export const setTables = (tables: Record<string, object[]>): void =>
  read(Object.entries(tables).map(([table, rows]) => ({ table, part: 1, rows: rows as Table['rows'] })));

/** Gives a test the real tables of the game. */
export const setRealTables = async (): Promise<void> => read(joined(await readTables()));

function read(tables: Table[]): void {
  GameData.instance.documents[1] = new TableDocument(xmlOf(tables));
}
