import '../headless';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { updateRenderGroupTransforms } from 'pixi.js';
import { createServer } from '../../server/server';
import { loadViews } from '../../src/core/later';
import { Stage } from '../../src/engine/stage';
import { startClient } from '../../src/main';
import { createTool } from '../../src/tool';
import { Device } from '../device';

/** Memory after every window was opened 100 times, compared with the memory after 10 times. Runs without a browser. */
export async function reopenAll(): Promise<number> {
  // The client logs its start, which doesn't belong in the table of results.
  const { log } = console;
  console.log = () => {};
  const device = new Device(createServer(), 1136);
  globalThis.page = device.page('bench');
  /** Lets time pass until the work is done. */
  const pass = async (work: Promise<unknown>) => {
    let done = false;
    const end = work.finally(() => {
      done = true;
    });
    while (!done) {
      await device.frame(16);
      // A page updates its places in every frame. Until then the library keeps a list of everything that has changed.
      updateRenderGroupTransforms(Stage.instance.renderGroup, true);
    }
    return end;
  };
  await loadViews();
  Stage.instance.enableRenderGroup();
  await pass(startClient(device));
  const tool = createTool();
  await pass(tool.ready());
  const ids = tool.ids();
  const openAll = async (times: number) => {
    for (let k = 0; k < times; k++) for (const id of ids) await pass(tool.open(id));
    return usedHeap();
  };
  const early = await openAll(10);
  const late = await openAll(90);
  console.log = log;
  return late / early;
}

function usedHeap(): number {
  setFlagsFromString('--expose-gc');
  runInNewContext('gc')();
  return process.memoryUsage().heapUsed;
}
