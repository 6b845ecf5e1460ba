import { TestBed } from '@angular/core/testing';
import { expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { PLATFORM_BRIDGE } from '../../services/host/platform.ts';
import { AiModels } from './ai-models.component.ts';

test('a model is installed once, tells what went wrong, and can be removed again', async () => {
  const pack = {
    id: 'painterly',
    name: 'Painterly styles',
    what: 'Crayon.',
    licence: 'Free',
    bytes: 7_906_452,
  };
  let [installed, answer] = [false, Promise.withResolvers<object>()];
  const host = {
    backgroundModel: async () => ({ installed: false, size: 1024 }),
    modelPacks: async () => [{ ...pack, installed, installing: false }],
    installModelPack: vi.fn(() => answer.promise),
    removeModelPack: vi.fn(async () => ({ error: 'still installing' })),
  };
  TestBed.configureTestingModule({ providers: [{ provide: PLATFORM_BRIDGE, useValue: host }] });
  const fixture = TestBed.createComponent(AiModels);
  await fixture.whenStable();
  const row = (id: string): HTMLElement => fixture.nativeElement.querySelector(`[data-model=${id}]`);
  const button = (): HTMLButtonElement => row('painterly').querySelector('button')!;
  const says = (text: string) => expect.poll(() => row('painterly').textContent).toContain(text);
  const fails = (reason: string) =>
    expect
      .poll(() => row('painterly').querySelector('[role=alert]')?.textContent)
      .toBe(`Could not install: ${reason}`);
  await says('Crayon. 7.5 MB. Free.');
  expect(row('remove-background').textContent).toContain('Not in this copy');

  const once = button();
  once.click();
  once.click();
  await says('Installing…');
  expect(button().disabled).toBe(true);
  answer.resolve({ error: 'model.pb: the server answered 404' });
  await fails('model.pb: the server answered 404');
  expect(host.installModelPack).toHaveBeenCalledOnce();

  answer = Promise.withResolvers();
  await userEvent.click(button());
  installed = true;
  answer.resolve({ ok: true });
  await says('Remove');
  expect(row('painterly').querySelector('[role=alert]')).toBeNull();
  await userEvent.click(button());
  await fails('still installing');
});
