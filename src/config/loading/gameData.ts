/** A row as it stands in the data: texts by column name. */
export type RawRow = Record<string, string>;

/** The static game data: up to four documents, parsed one by one at start-up and kept for the whole run. */
class GameData {
  private parts: (Map<string, RawRow[]> | undefined)[] = [];

  /** Rows of the first table of that name; undefined, with a log line, when no document has it. */
  rows(name: string): RawRow[] | undefined {
    for (const part of this.parts) if (part?.has(name)) return part.get(name);
    console.log(`没有数据表格 ${name}`);
    return undefined;
  }
}

export const gameData = new GameData();
