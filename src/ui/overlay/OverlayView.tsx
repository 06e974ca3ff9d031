import { observer } from 'mobx-react-lite';
import { type ComponentRef, useEffect, useLayoutEffect, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  Pressable,
  ScrollView,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { noop } from '../../core/utils/CallbackUtils';
import { type AnimationFrame, animate } from '../../platform/animation';
import { FloatActionButton } from '../components/FloatActionButton';
import { Glyph } from '../components/Glyph';
import { iconLabel } from '../components/iconLabel';
import { PressTarget } from '../components/PressTarget';
import { DeviceType } from '../display/DeviceType';
import { DisplayModel } from '../display/DisplayModel';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import type { OverlayConfig } from './OverlayConfig';

/**
 * The direction in which the app has scrolled the window. `None` if the user has scrolled since, or has
 * pressed the button that leads back.
 */
type ScrollDirection = 'None' | 'Up' | 'Down';

const HEADER_MARGIN = 16;
const ARROW_WIDTH = 32;

interface OverlayViewProps {
  readonly config: OverlayConfig;
  readonly close: () => void;
}

/** A window that covers the screen. It has a header with a button for closing it, and scrollable content. */
export const OverlayView = observer(function OverlayView({ config, close }: OverlayViewProps) {
  const { title, headerContent, content, onScroll } = config;
  const scrollView = useRef<ComponentRef<typeof ScrollView>>(null);
  const [forcedScrollDirection, setForcedScrollDirection] = useState<ScrollDirection>('None');
  /**
   * The position to which the user last scrolled. If the app then scrolls elsewhere, a button leads back to
   * this position.
   */
  const currentScrollPosition = useRef(0);

  useEffect(
    () =>
      onScroll?.signal.listen((y) => {
        const isDown = y > currentScrollPosition.current;
        setForcedScrollDirection(y === 0 ? 'None' : isDown ? 'Down' : 'Up');
        // Waits until new content has been rendered. Offset 0 means that another page of the window has
        // opened. The window then jumps to its top without an animation.
        setTimeout(() => scrollView.current?.scrollTo({ y, animated: y > 0 }));
      }),
    [onScroll],
  );

  const onScrollBeginDrag = () => setForcedScrollDirection('None');

  const onScrollProcess = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    if (forcedScrollDirection !== 'None') return;
    currentScrollPosition.current = Math.trunc(nativeEvent.contentOffset.y);
  };

  const onReturnScroll = () => {
    scrollView.current?.scrollTo({ y: currentScrollPosition.current, animated: true });
    setForcedScrollDirection('None');
  };

  const { safeAreaLeft, safeAreaRight, safeAreaTop, safeAreaBottom } = DisplayModel;
  const isSmall = config.isSmall && DisplayModel.deviceType >= DeviceType.TABLET;
  const window = (
    <View
      style={[
        styles.container,
        { paddingLeft: safeAreaLeft, paddingRight: safeAreaRight },
        isSmall && [styles.small, Styles.styles.elevation_alert],
      ]}
      role="dialog"
      aria-modal
      aria-label={title}
      tabIndex={-1}
    >
      <View style={[styles.header, { paddingTop: HEADER_MARGIN + safeAreaTop }]}>
        <OverlayTitle config={config} />
        <PressTarget
          testID="BUTTON_OVERLAY_CLOSE"
          aria-label={iconLabel('md-close-sharp')}
          hitSlop={Styles.hitSlop}
          onPress={close}
        >
          <Glyph name="md-close-sharp" size={ARROW_WIDTH} color={Colors.secondary} />
        </PressTarget>
      </View>
      {headerContent}
      <ScrollView
        ref={scrollView}
        style={isSmall ? styles.smallBody : styles.body}
        contentContainerStyle={[!isSmall && styles.content, { paddingBottom: safeAreaBottom }]}
        showsHorizontalScrollIndicator={false}
        keyboardDismissMode="interactive"
        scrollEventThrottle={200}
        onScroll={onScrollProcess}
        onTouchMove={onScrollBeginDrag}
        {...{ onWheel: onScrollBeginDrag }}
      >
        {content}
      </ScrollView>
      {onScroll?.useReturn && forcedScrollDirection !== 'None' && (
        <View style={[styles.return, { bottom: 24 + safeAreaBottom }]}>
          <FloatActionButton
            icon={forcedScrollDirection === 'Down' ? 'md-chevron-up' : 'md-chevron-down'}
            onPress={onReturnScroll}
          />
        </View>
      )}
    </View>
  );
  if (!isSmall) return window;
  return (
    <View style={styles.backdrop}>
      <Pressable style={StyleSheet.absoluteFill} onPress={close} tabIndex={-1} aria-hidden />
      {window}
    </View>
  );
});

const MOVE = { duration: 200, easing: 'cubic-bezier(0.4, 0, 0.2, 1)' };

/** The title of a window. It moves to the right while there is a back arrow. */
const OverlayTitle = observer(function OverlayTitle({
  config: { title, onBack },
}: {
  config: OverlayConfig;
}) {
  const hasBack = onBack !== undefined;
  const arrow = useRef<ComponentRef<typeof View>>(null);
  const text = useRef<ComponentRef<typeof Text>>(null);
  const wasBack = useRef(hasBack);

  useLayoutEffect(() => {
    if (wasBack.current === hasBack) return;
    wasBack.current = hasBack;
    const from = (style: AnimationFrame) => [style, {}];
    animate(arrow.current, from({ opacity: hasBack ? 0 : 1 }), MOVE);
    animate(text.current, from({ transform: `translateX(${hasBack ? 0 : ARROW_WIDTH}px)` }), MOVE);
  }, [hasBack]);

  return (
    <View style={styles.titleRow}>
      <View ref={arrow} style={[styles.arrow, !hasBack && styles.hidden]} aria-hidden={!hasBack}>
        <PressTarget
          aria-label={iconLabel('md-chevron-back')}
          disabled={!hasBack}
          hitSlop={Styles.hitSlop}
          onPress={onBack ?? noop}
        >
          <Glyph name="md-chevron-back" size={ARROW_WIDTH} color={Colors.secondary} />
        </PressTarget>
      </View>
      <Text
        ref={text}
        role="heading"
        numberOfLines={2}
        style={[styles.title, Styles.fonts.font_17, hasBack && styles.titleBesideArrow]}
      >
        {title}
      </Text>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { flex: 1, backgroundColor: 'rgb(255,255,255)' },
  header: { flexDirection: 'row', paddingHorizontal: 16, paddingBottom: 12, alignItems: 'center' },
  titleRow: { flex: 1, minHeight: ARROW_WIDTH, justifyContent: 'center', marginRight: 12 },
  arrow: { position: 'absolute', left: -8 },
  hidden: { opacity: 0 },
  title: { color: Colors.secondary },
  titleBesideArrow: { marginRight: ARROW_WIDTH, transform: [{ translateX: ARROW_WIDTH }] },
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: Colors.backdrop },
  small: {
    flexGrow: 0,
    flexShrink: 1,
    flexBasis: 'auto',
    width: 480,
    maxHeight: '90%',
    paddingBottom: 16,
    borderRadius: 4,
  },
  smallBody: { flexGrow: 0, flexShrink: 1 },
  body: { flex: 1 },
  content: { minHeight: '85%' },
  return: { position: 'absolute', right: 24 },
});
