import { observer } from 'mobx-react-lite';
import { type ComponentRef, Fragment, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { LanguageTranslations } from '../../../modules/locale/LanguageTranslations';
import { animate } from '../../../platform/animation';
import { watchTouches } from '../../../platform/touch';
import { DisplayModel } from '../../display/DisplayModel';
import { HeaderItemView } from './HeaderItemView';
import type { HeaderModel } from './HeaderModel';

interface SeatStripProps {
  readonly header: HeaderModel;
  readonly height: number;
  /** The strip was already visible when the table opened, so it doesn't slide in. */
  readonly isStill: boolean;
}

const APPEAR_TIME = 300;

/**
 * The players in a row above the table. While the user presses this strip, it shows the scores instead of the
 * contracts. After the deal, it shows the contracts instead of the scores.
 */
export const SeatStrip = observer(function SeatStrip({ header, height, isStill }: SeatStripProps) {
  const view = useRef<ComponentRef<typeof View>>(null);

  useLayoutEffect(() => {
    if (isStill) return;
    const above = { transform: 'translateY(-100%)', opacity: 0 };
    return animate(view.current, [above, {}], { duration: APPEAR_TIME });
  }, []);

  useLayoutEffect(() => {
    const stop = watchTouches(view.current, {
      start: () => {
        header.setHeld(true);
        return true;
      },
      move: () => {},
      end: () => header.setHeld(false),
      activate: () => header.setShowBid(!header.showBid),
    });
    return () => {
      stop();
      header.setHeld(false);
    };
  }, [header]);

  const { safeAreaLeft, safeAreaRight } = DisplayModel;
  const seats = header.items.map((item) => item.describe(!header.showBid));
  return (
    <View
      ref={view}
      role="group"
      aria-label={`${LanguageTranslations.SETTINGS_NUMPLAYERS_LABEL}: ${seats.join('. ')}`}
      tabIndex={0}
      style={[styles.container, { height, paddingLeft: safeAreaLeft, paddingRight: safeAreaRight }]}
    >
      {header.items.map((item, index) => (
        <Fragment key={item.player}>
          {index > 0 && <View style={styles.divider} />}
          <HeaderItemView item={item} header={header} />
        </Fragment>
      ))}
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flexDirection: 'row', touchAction: 'none', userSelect: 'none' },
  divider: {
    width: StyleSheet.hairlineWidth,
    marginBottom: 6,
    backgroundColor: 'rgba(255,255,255,0.4)',
  },
});
