import { Component, computed, inject, signal } from '@angular/core';
import { ipcMessage } from '@vantelle/host-bridge';
import { ChatButton } from '../../../shared/assistant/index.ts';
import { ExportMenu, ExportRun, VIDEO_PREVIEW } from '../../export/index.ts';
import { AuthStore } from '../../../services/host/auth-store.ts';
import { SETTINGS } from '../../settings/index.ts';
import { shareHost } from '../../../services/host/share-host.ts';
import { WindowState } from '../../../services/window/window-state.ts';
import { WrittenFiles } from '../../../services/window/written-files.ts';
import { ShortcutService } from '../../../services/shortcuts/shortcut.service.ts';
import { ShareButton } from '../../sharing/share-button.component.ts';
import { OpenPage } from '../page/open-page.ts';
import { DesignRenames } from '../../../services/open-work/design-renames.ts';
import { sizeIn } from '../page/sheet/design-size.ts';
import { DesignStore } from '../../../services/open-work/design-store.ts';
import { OpenWorks } from '../../../services/open-work/open-works.ts';
import { PLATFORM_BRIDGE } from '../../../services/host/platform.ts';
import { Dialogs } from '../../../controls/floating/dialogs/dialogs.ts';
import { FocusHere } from '../../../controls/keys-and-pointer/focus-here.ts';
import { Icon } from '../../../controls/icons/icon.component.ts';
import { lasting } from '../../../controls/timing/lasting.ts';
import { sizeLabel, sizeName } from '../../../controls/words-and-numbers/real-units.ts';
import { DesignSaving, DesignTabs, SAVE_AS, SaveAs } from '../open-designs/index.ts';
import { ExportFacts } from '../export-facts.ts';
import { VERSION_HISTORY } from '../versions/version-history.ts';
import { SharedAdding } from './shared-adding.component.ts';

const BACK = {
  library: { label: 'Library', title: 'Back to the library' },
  mockups: { label: 'Mockups', title: 'Back to the mockups' },
  products: { label: 'Products', title: 'Back to Products' },
};

/** What acts on the open design as a whole. */
@Component({
  selector: 'pellu-editor-header',
  imports: [ChatButton, ExportMenu, FocusHere, Icon, ShareButton, SharedAdding],
  templateUrl: './editor-header.component.html',
  styleUrl: './editor-header.component.css',
})
export class EditorHeader {
  private readonly platform = inject(PLATFORM_BRIDGE);
  private readonly renames = inject(DesignRenames);
  protected readonly shortcuts = inject(ShortcutService);
  protected readonly state = inject(WindowState);
  protected readonly store = inject(DesignStore);
  protected readonly page = inject(OpenPage);
  protected readonly tabs = inject(DesignTabs);
  protected readonly saving = inject(DesignSaving);
  protected readonly works = inject(OpenWorks);
  protected readonly auth = inject(AuthStore);
  protected readonly facts = inject(ExportFacts);
  protected readonly exportRun = inject(ExportRun);
  protected readonly files = inject(WrittenFiles);
  protected readonly dialogs = inject(Dialogs);
  protected readonly shows = {
    preview: VIDEO_PREVIEW,
    saveAs: SAVE_AS,
    settings: SETTINGS,
    history: VERSION_HISTORY,
  };

  /** The browser page on which people fill in one design and take it home. */
  protected readonly shared = shareHost;
  protected readonly renamingTitle = signal(false);
  protected readonly back = computed(() => BACK[this.state.backTo()]);
  readonly #pixels = computed(() => {
    const design = this.store.document();
    return design && sizeIn(design, 'px');
  });
  protected readonly size = computed(() => {
    const print = this.store.document()?.print;
    const pixels = this.#pixels();
    return pixels ? sizeName(print, pixels.width, pixels.height) : '';
  });
  protected readonly pixels = computed(() => {
    const pixels = this.#pixels();
    return pixels ? sizeLabel(null, pixels.width, pixels.height) : '';
  });
  /** A save that is over at once, as most are, holds nothing up. */
  protected readonly longSave = lasting(this.saving.saving);
  protected readonly saveLabel = computed(() => {
    if (this.saving.saving()) return 'Saving…';
    if (this.page.dirty()) return 'Save';
    return shareHost?.notKept() ? 'Not saved' : 'Saved';
  });
  protected readonly canSaveAs = inject(SaveAs).canSaveAs;
  protected readonly canRename = Boolean(this.platform.renameDesign);

  /** Leaving the field renames; Escape has closed it before, so that it doesn't. */
  protected async renameTitle(typed: string): Promise<void> {
    if (!this.renamingTitle()) return;
    this.renamingTitle.set(false);
    const id = this.store.document()?.id;
    const name = typed.trim();
    if (!id || !name || name === this.store.title()) return;
    try {
      if (await this.platform.renameDesign!(id, name)) this.renames.renamed(id, name);
    } catch (failure) {
      this.state.say(`Could not rename the design: ${ipcMessage(failure)}`, 'error');
    }
  }
}
