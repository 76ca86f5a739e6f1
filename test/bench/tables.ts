/*
 * Builds one XML text of 120 tables with 400 rows each, and has `compare` time two readers on it.
 * `TableDocument` gets the UTF-8 bytes and `readRows` makes `ThingVo` records, while `DOMParser`
 * gets the string and only builds its tree.
 */
import { Items } from '../../src/config/items';
import { TableDocument } from '../../src/config/loading/document';
import { GameData } from '../../src/config/loading/gameData';
import { num, readRows, record, text } from '../../src/config/loading/table';
import { compare } from './compare';

const TABLES = 120;
const ROWS = 400;

class ThingVo extends record({ id: num, name: text, quality: num, reward: text, price: num, note: text }) {}

/** Reads all tables of a 10 MB document into records. The time is compared with that of the browser's own parser. */
export function readTables(): Promise<number> {
  const names = Array.from({ length: TABLES }, (_, k) => `table_${k}`);
  const xml = `<data><sdata>${names.map(tableOf).join('')}</sdata></data>`;
  const file = new TextEncoder().encode(xml);
  return compare(
    () => {
      // Each run makes a new document, so it begins with the bytes again.
      GameData.instance.documents[1] = new TableDocument(file);
      const rows = names.flatMap((name) => readRows(name, ThingVo));
      // 120 * 400 = 48,000 rows must come back, and the last id is 400, as `tableOf` counts from 1
      // in each table.
      if (rows.length !== TABLES * ROWS || rows.at(-1)!.id !== ROWS) throw new Error('not all rows were read');
    },
    () => new DOMParser().parseFromString(xml, 'text/xml'),
  );
}

function tableOf(name: string): string {
  const row = (k: number) =>
    `<row><id>${k}</id><name>第${k}件宝物</name><quality>${k % 8}</quality><reward>[gold:-1:${k * 100}];[item:${Items.liqueur}:${k}]</reward>` +
    `<price>${k * 60}</price><note>用于提升等级，也可以在商店中出售，换取少量铜币。&lt;b&gt;</note></row>`;
  return `<${name}>${Array.from({ length: ROWS }, (_, k) => row(k + 1)).join('')}</${name}>`;
}
