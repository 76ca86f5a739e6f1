import { clock } from '../../engine/clock';
import { missing } from '../../engine/report';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { type RawRow, TableDocument } from './document';

const PARTS = 4;

/** The static game data: up to four documents, read one by one at start-up and kept for the whole run. */
export class GameData {
  static get instance(): GameData {
    return single(GameData);
  }

  /** The documents, by part from 1. */
  readonly documents: (TableDocument | undefined)[] = [];
  /** The part that `loadXML` reads next. */
  loadIdx = 0;
  private timer = 0;

  /**
   * Called at every start of a login; does nothing once the data are there. The test build has all data in one archive.
   */
  start(testBuild: boolean): void {
    if (this.documents[1]) return;
    if (testBuild) {
      this.documents[1] = read('data_zip');
      return;
    }
    this.loadIdx = 1;
    this.loadXML();
  }

  /** Reads one part, and the next one 300 ms later, so that no single frame reads them all. */
  loadXML(): void {
    clock.cancel(this.timer);
    this.documents[this.loadIdx] = read(`data${this.loadIdx}_zip`, `client_sdata${this.loadIdx}_xml`);
    if (this.loadIdx >= PARTS) return;
    this.loadIdx++;
    this.timer = clock.after(300, () => this.loadXML());
  }

  /**
   * Reads all remaining parts at once, as the player has signed in. The test build has no such parts and doesn't call
   * this.
   */
  finish(): void {
    for (let part = 2; part <= PARTS; part++) {
      if (this.documents[part]) continue;
      this.loadIdx = part;
      this.loadXML();
    }
  }

  /** The row of a table that begins with that cell. */
  getRow(name: string, column: string, value: string | number): RawRow | undefined {
    for (const document of this.documents) {
      const row = document?.rowOf(name, column, value);
      if (row) return row;
    }
    return undefined;
  }

  /**
   * The rows of the first table with this name, which may be empty. If no part has the table, it logs that and returns
   * undefined.
   */
  getXML(name: string): RawRow[] | undefined {
    for (const document of this.documents) {
      const rows = document?.rows(name);
      if (rows) return rows;
    }
    console.log(`没有数据表格 ${name}`);
    return undefined;
  }
}

/** Reads a part from its archive. The packs of some channels have the bare document instead. */
function read(archive: string, bare?: string): TableDocument | undefined {
  const bytes: Uint8Array | undefined = resources.get(archive) ?? (bare && resources.get(bare));
  if (bytes) return new TableDocument(bytes);
  missing('no game data', archive);
  return undefined;
}
