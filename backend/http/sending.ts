import { createHash } from 'node:crypto';
import fs from 'node:fs/promises';
import type { IncomingMessage, OutgoingHttpHeaders, ServerResponse } from 'node:http';
import { pipeline } from 'node:stream/promises';
import { promisify } from 'node:util';
import zlib from 'node:zlib';
import { isText } from './file-types.ts';
import type { HttpResponse } from './http.ts';

const nothing = Buffer.alloc(0);
const brotli = promisify(zlib.brotliCompress);
const gzip = promisify(zlib.gzip);
const packers = {
  br: (body: Buffer) => brotli(body, { params: { [zlib.constants.BROTLI_PARAM_QUALITY]: 6 } }),
  gzip: (body: Buffer) => gzip(body),
};

/** Compressed versions and the ETag of each body, cached while the body is in use. */
const derivedData = new WeakMap<Buffer, { br?: Promise<Buffer>; gzip?: Promise<Buffer>; tag?: string }>();

function derivedFrom(body: Buffer) {
  const cached = derivedData.get(body) ?? {};
  derivedData.set(body, cached);
  return cached;
}

function tagOf(body: Buffer) {
  const cached = derivedFrom(body);
  cached.tag ??= `"${createHash('sha256').update(body).digest('base64url').slice(0, 20)}"`;
  return cached.tag;
}

const cacheControl = {
  never: 'no-store',
  unchanged: 'no-cache',
  hour: 'public, max-age=3600',
  forever: 'public, max-age=31536000, immutable',
};

/** Streams a file. The client may disconnect at any time. */
async function sendFile(path: string, response: ServerResponse, headers: OutgoingHttpHeaders) {
  const file = await fs.open(path);
  try {
    const { size } = await file.stat();
    response.writeHead(200, { ...headers, 'content-length': size });
    if (response.req.method === 'HEAD') response.end();
    else if (!response.destroyed) await pipeline(file.createReadStream({ autoClose: false }), response);
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code !== 'ERR_STREAM_PREMATURE_CLOSE') throw error;
  } finally {
    await file.close();
  }
}

/** Sends a response, compressed if that helps, or status 304 if the browser has it cached. */
export async function send(request: IncomingMessage, response: ServerResponse, answer: HttpResponse) {
  let body: Buffer = typeof answer.body === 'string' ? Buffer.from(answer.body) : (answer.body ?? nothing);
  const type = answer.type ?? 'text/plain';
  const headers: OutgoingHttpHeaders = {
    ...((body.length || answer.live || answer.file) && {
      'content-type': isText(type) ? `${type}; charset=utf-8` : type,
    }),
    'x-content-type-options': 'nosniff',
    'cache-control': cacheControl[answer.cache ?? 'never'],
    ...answer.headers,
  };
  if (answer.live) {
    response.writeHead(200, headers).flushHeaders();
    return answer.live(response);
  }
  if (answer.cache) {
    headers.etag = answer.etag ? `"${answer.etag}"` : tagOf(body);
    if (request.headers['if-none-match'] === headers.etag) return response.writeHead(304, headers).end();
  }
  if (answer.file) return sendFile(answer.file, response, headers);
  if (isText(type) && body.length > 1000) {
    headers.vary = 'accept-encoding';
    const accepted = String(request.headers['accept-encoding']);
    const coding = (['br', 'gzip'] as const).find((name) => accepted.includes(name));
    if (coding) {
      const cached = derivedFrom(body);
      cached[coding] ??= packers[coding](body);
      body = await cached[coding];
      headers['content-encoding'] = coding;
    }
  }
  headers['content-length'] = body.length;
  response.writeHead(answer.status ?? 200, headers).end(request.method === 'HEAD' ? undefined : body);
}
