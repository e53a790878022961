import { ZEZO } from '../../../map/state.ts';
import { refreshScreen, showScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { homePlaces } from '../../home-screen/home.ts';
import { inboxChanged } from './inbox-news.ts';

export function install() {
  homePlaces.messages = (part) => {
    const { unread = 0, requests = [], convs = [] } = ZEZO.inbox ?? {};
    if (!unread && !requests.length) return;
    const writers = convs.filter((chat) => chat.unread);
    const names = [...writers, ...requests].map(({ h }) => h);
    const button = el('button', 'cghot');
    button.type = 'button';
    const text = el('span');
    const news = [
      unread && counted(unread, 'new message'),
      requests.length && counted(requests.length, 'follow request'),
    ];
    text.append(
      el('b', null, news.filter(Boolean).join(' · ')),
      el('small', null, [...new Set(names)].slice(0, 3).join(', ')),
    );
    button.append(el('span', 'qi', '💬'), text);
    button.onclick = () => showScreen('social');
    part.append(button);
  };
  inboxChanged.after('Home', () => refreshScreen('emp'));
}
