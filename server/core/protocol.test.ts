/*
 * Replies are checked by their raw bytes, while requests go from the client's own encoder through
 * `RequestReader`, so both ends must agree on the format.
 */
import { expect, test } from 'vitest';
import { encodeRequest } from '../../src/core/net/frames';
import { encodeReply, type Request, RequestReader, State } from './protocol';

test('large replies are compressed', () => {
  const [small, large] = [1_900_000_000_000, { text: '字'.repeat(2000) }].map((data) =>
    encodeReply({ token: 7, id: 2250, state: State.success, data }),
  );
  // Byte 11 is the compressed flag, behind length (4), token (4), id (2) and state (1). The 2000
  // characters take 6000 bytes in UTF-8, well over the 1024 from which replies are compressed.
  expect(small[11]).toBe(0);
  expect(large[11]).toBe(1);
  expect(large.length).toBeLessThan(200);
});

// Pieces of 1 byte split even the length field and the three-byte character. The stream has 45
// bytes, so 50 and 1000 bring all three requests at once.
test.each([1, 3, 11, 50, 1000])('the client’s requests are put together from pieces of %i bytes', (size) => {
  const stream = Buffer.concat([
    encodeRequest(7, 2250),
    encodeRequest(8, 9000, { txt: '字' }),
    encodeRequest(9, 5100, {}),
  ]);
  const reader = new RequestReader();
  const read: Request[] = [];
  for (let from = 0; from < stream.length; from += size) read.push(...reader.read(stream.subarray(from, from + size)));
  expect(read).toEqual([
    { token: 7, id: 2250, text: '' },
    { token: 8, id: 9000, text: '{"txt":"字"}' },
    { token: 9, id: 5100, text: '{}' },
  ]);
});

test.each([-1, 0, 5, 64 * 1024 + 1, 2 ** 31 - 1])(
  'a request that claims a length of %i bytes is rejected',
  (length) => {
    const bytes = Buffer.alloc(4);
    bytes.writeInt32BE(length);
    // `read` is a generator and runs nothing until it is iterated, hence the spread. The length
    // alone must suffice to throw, before a body arrives.
    expect(() => [...new RequestReader().read(bytes)]).toThrow();
  },
);
