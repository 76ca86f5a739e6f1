import { describe, expect, test } from 'vitest';
import { encodeReply, encodeRequest, type Reply, ReplyReader, RequestReader, State } from './protocol';

test('a request is encoded as length, token, id and an optional body', () => {
  expect([...encodeRequest(1, 2250)]).toEqual([0, 0, 0, 6, 0, 0, 0, 1, 8, 202]);
  expect(encodeRequest(1, 2250, {}).subarray(0, 4)).toEqual(Buffer.from([0, 0, 0, 8]));
});

describe('replies', () => {
  const replies: Reply[] = [
    { token: 7, id: 2250, state: State.success, data: 1_900_000_000_000 },
    { token: 0, id: 6018, state: State.push, data: { text: '字'.repeat(2000) } },
    { token: 8, id: 9000, state: State.failure, data: { errorCode: 2 } },
    { token: 9, id: 5100, state: State.success, data: undefined },
  ];
  const stream = Buffer.concat(replies.map(encodeReply));

  test('large replies are compressed', () => {
    expect(encodeReply(replies[1])[11]).toBe(1);
    expect(encodeReply(replies[1]).length).toBeLessThan(200);
    expect(encodeReply(replies[0])[11]).toBe(0);
  });

  test.each([1, 3, 11, 50, stream.length])('the reader puts replies together from pieces of %i bytes', (size) => {
    const reader = new ReplyReader();
    const read: Reply[] = [];
    for (let from = 0; from < stream.length; from += size)
      read.push(...reader.read(stream.subarray(from, from + size)));
    expect(read).toEqual(replies);
  });
});

test.each([-1, 0, 5, 64 * 1024 + 1, 2 ** 31 - 1])(
  'a request that claims a length of %i bytes is rejected',
  (length) => {
    const bytes = Buffer.alloc(4);
    bytes.writeInt32BE(length);
    expect(() => [...new RequestReader().read(bytes)]).toThrow();
  },
);
