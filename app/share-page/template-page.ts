// The script of the page on which anybody edits a free template of a site. It runs before the editor, as that of links does.
import { awaitEditor } from './browser-page.ts';
import { hideCover, questions, showWayBack } from './cover.ts';
import { SharedWork } from './shared-work.ts';
import { siteTemplate } from './template-source.ts';
import { withVersions } from './versions-bridge.ts';

const work = new SharedWork(siteTemplate(new URL(location.href)), questions);
/** The site says in the page's head where its templates are. */
const up = document.querySelector<HTMLLinkElement>('link[rel=up]')!;

showWayBack(up.title, up.href);
awaitEditor(work, work.open(), {
  host: {
    freeTemplate: { label: up.title, address: up.href },
    opened() {
      hideCover();
      dispatchEvent(new Event('pellu:free-editor-opened'));
    },
  },
  bridge: (plain) => withVersions(plain, work),
});
