import { once } from '../../../core/backend.ts';
import { stepDone } from '../../guide/story/step-done.ts';

/** Returns the id of the message. */
export async function sendLine(p_channel: string, p_kind: 'msg' | 'emote', p_body: string) {
  const { id } = await once('empire_chat_send', { p_channel, p_body, p_kind });
  if (p_kind === 'msg') stepDone('chat');
  return id;
}
