import { Component, inject } from '@angular/core';
import { ChatAccess } from './chat-access.ts';

/** The way to the chat, step by step: the assistant's program, then the person's account. */
@Component({
  selector: 'pellu-chat-setup',
  templateUrl: './chat-setup.component.html',
  styleUrl: './chat-setup.component.css',
})
export class ChatSetup {
  protected readonly access = inject(ChatAccess);
}
